import { useIsFocused } from "expo-router";
import { useState } from "react";

import { Overlay } from "@/core/overlays/Overlay";
import { toastApi } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { useInitialization } from "../posture/useInitialization";
import { useGait } from "./useGait";
import { useSpeedSettings } from "./useSpeedSettings";
import { VirtualJoystick } from "./VirtualJoystick";

/**
 * Lets the user drive the robot with two thumbs. `open` shows the remote over the calling screen, which has to render
 * `view`. If the robot is at rest, `open` offers to make it stand up first.
 */
export function useRemote() {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const posture = useInitialization();
  function open() {
    if (robotNow().robotStatus === "Walk") setIsOpen(true);
    else if (posture.shouldOpenModal()) posture.openModal();
    else toastApi.info(t("common.switchToWalkModeFirst"));
  }

  const isShown = useIsFocused() && isOpen;
  const speed = useSpeedSettings(isShown);
  const gait = useGait();
  const close = () => setIsOpen(false);
  const view = (
    <>
      {posture.Modal}
      <Overlay isOpen={isShown} onClose={close} closesBeside={false} isFull>
        <VirtualJoystick speed={speed} gait={gait} onClose={close} />
      </Overlay>
    </>
  );
  return { isOpen, open, view };
}
