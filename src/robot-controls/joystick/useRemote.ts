import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { walkAgain } from "../hand/leaveMode";
import { useHand } from "../hand/useHand";
import { canTurnOnStatus } from "../posture/canTurnOnStatus";

/** A robot that a run has just left in its mode is led out of that first. */
const LEAVING_MS = 3_000;

/** Opens the remote over a screen if the robot walks. For one that rests, `onStandUp` offers to stand it up first. */
export function useRemote(onStandUp: () => void) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const opening = useFlow(async (step) => {
    walkAgain();
    await step(until(useHand, ({ isLeaving }) => !isLeaving, LEAVING_MS));
    const { robotStatus } = useRobotStore.getState().robot;
    if (robotStatus === "Walk") setIsOpen(true);
    else if (canTurnOnStatus.includes(robotStatus)) onStandUp();
    else toastApi.info(t("home.switchToWalkModeFirst"));
  });
  return { isOpen, open: () => opening.run(), close: () => setIsOpen(false) };
}
