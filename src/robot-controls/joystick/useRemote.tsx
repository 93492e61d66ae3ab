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
 * Opens the remote, which drives the robot with two thumbs, over the calling screen, which renders `view`. The robot
 * has to be walking. If it is at rest, the user can stand it up first.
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
