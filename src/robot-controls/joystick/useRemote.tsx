import { useIsFocused } from "expo-router";
import { useState } from "react";

import { useFlow } from "@/core/flow";
import { Overlay } from "@/core/overlays/Overlay";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useOnLeave } from "@/core/useOnLeave";
import { robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { untilOldModeLeft } from "../hand/leaveMode";
import { mayEndTeaching } from "../mayEndTeaching";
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
  const { confirm, confirmDialog } = useConfirm();
  const opening = useFlow(async (step) => {
    if (!(await step(mayEndTeaching(confirm)))) return;
    await step(untilOldModeLeft());
    if (robotNow().robotStatus === "Walk") setIsOpen(true);
    else if (posture.shouldOpenModal()) posture.openModal();
    else toastApi.info(t(robotNow().isConnected ? "common.switchToWalkModeFirst" : "common.runner.robotDisconnected"));
  });
  useOnLeave(opening.stop);

  const isShown = useIsFocused() && isOpen;
  const speed = useSpeedSettings(isShown);
  const gait = useGait();
  const close = () => setIsOpen(false);
  const view = (
    <>
      {posture.Modal}
      {confirmDialog}
      <Overlay isOpen={isShown} onClose={close} closesBeside={false} isFull>
        <VirtualJoystick speed={speed} gait={gait} onClose={close} />
      </Overlay>
    </>
  );
  return { isOpen, open: () => opening.run(), view };
}
