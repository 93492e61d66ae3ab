import { useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { canTurnOnStatus } from "../posture/canTurnOnStatus";

/** Opens the remote over a screen if the robot walks. For one that rests, `onStandUp` offers to stand it up first. */
export function useRemote(onStandUp: () => void) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const open = () => {
    const { robotStatus } = useRobotStore.getState().robot;
    if (robotStatus === "Walk") setIsOpen(true);
    else if (canTurnOnStatus.includes(robotStatus)) onStandUp();
    else toastApi.info(t("home.switchToWalkModeFirst"));
  };
  return { isOpen, open, close: () => setIsOpen(false) };
}
