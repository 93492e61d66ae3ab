import { useEffect, useEffectEvent, useState } from "react";

import { levels } from "@/core/overlays/levels";

import { useInitialization } from "../posture/useInitialization";
import { StoppedDialog } from "../stop/StoppedDialog";
import { stopRobot } from "../stop/stopRobot";
import { RunLayer } from "./RunLayer";
import { useTrialRunOverlayStore } from "./useTrialRunOverlayStore";

type TrialRunOverlayProps = {
  /** The owner's run is going on. */
  visible?: boolean;
  /** After a successful stop or exit, last. */
  onClose?: () => void;
  onEmergencyStop?: () => void;
  onInterruptExit?: () => void;
  /** Only the app-wide overlay is not a screen's own. */
  register?: boolean;
  /** Whether one of its dialogs is open, or will be once the robot has answered a stop. */
  onKeepAliveChange?: (isKeptAlive: boolean) => void;
};

/**
 * Covers the app while a work runs on the robot. Keep it on the screen also after the run: its dialogs live as long as
 * it does.
 */
export function TrialRunOverlay({
  visible = false,
  onClose,
  onEmergencyStop,
  onInterruptExit,
  register = true,
  onKeepAliveChange,
}: TrialRunOverlayProps) {
  const [isDismissed, setIsDismissed] = useState(false);
  const [unansweredStops, setUnansweredStops] = useState(0);
  const [isStopped, setIsStopped] = useState(false);
  const { Modal, openModal, isOpen: isChoosingPosture } = useInitialization({ type: "turnOn" });
  const { registerOverlay, unregisterOverlay, suppressGlobalOverlay } = useTrialRunOverlayStore.getState();

  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) {
      setIsDismissed(false);
      setIsStopped(false);
    }
  }
  const isCounted = register && visible;
  useEffect(() => {
    if (!isCounted) return;
    registerOverlay();
    return unregisterOverlay;
  }, [isCounted, registerOverlay, unregisterOverlay]);

  const isKeptAlive = unansweredStops > 0 || isStopped || isChoosingPosture;
  const tellKeepAlive = useEffectEvent((is: boolean) => onKeepAliveChange?.(is));
  useEffect(() => tellKeepAlive(isKeptAlive), [isKeptAlive]);

  const stop = async () => {
    const stopping = stopRobot();
    setUnansweredStops((count) => count + 1);
    const hasStopped = await stopping;
    setUnansweredStops((count) => count - 1);
    if (!hasStopped) return;
    if (register) suppressGlobalOverlay();
    setIsDismissed(true);
    setIsStopped(true);
    onEmergencyStop?.();
    onClose?.();
  };
  const leave = () => {
    suppressGlobalOverlay();
    setIsDismissed(true);
    onInterruptExit?.();
    onClose?.();
  };
  return (
    <>
      <RunLayer isOpen={visible && !isDismissed} onStop={stop} onExit={leave} />
      <StoppedDialog isOpen={isStopped} onClose={() => setIsStopped(false)} onRestart={openModal} level={levels.run} />
      {Modal}
    </>
  );
}
