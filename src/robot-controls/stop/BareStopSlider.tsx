import type { ReactNode } from "react";
import type { ViewStyle } from "react-native";

import { Icon } from "@/core/views/Icon";
import { StopIcon } from "@/core/views/icons/drawnIcons";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { useActivity } from "../activity/useActivity";
import { type SlideSize, SlideToConfirm } from "./SlideToConfirm";
import { stopRobot } from "./stopRobot";
import { useStops } from "./stops";

/** The size of a stop slider in the upper right corner. */
export const cornerSize = { width: 240, height: 48, fontSize: 16 };

/**
 * The stop slider disappears when the robot reports that it lies stopped. The answer to the stop is not enough: a robot
 * may confirm a stop and continue. The stop slider also stays until a stop is answered, and while the robot has an
 * order that may make it get up again.
 */
export function useIsStopUseful() {
  const isLying = useRobotStore(({ robot }) => robot.robotStatus === "Damped");
  const isOrdered = useActivity(({ orders, endLate }) => orders.length > 0 && !endLate);
  const isStopping = useStops(({ unanswered }) => unanswered > 0);
  return !isLying || isOrdered || isStopping;
}

type BareStopSliderProps = { size: SlideSize; mark?: ReactNode; style?: ViewStyle; onHold: (isHeld: boolean) => void };

/** The stop slider without the rules for when it is visible. Screens use `EmergencyStopSlider`, which follows them. */
export function BareStopSlider({
  mark = <Icon of={StopIcon} size={28} color="#FFFFFF" />,
  ...props
}: BareStopSliderProps) {
  const { t } = useTranslation();
  const label = t("common.components.emergencyStopSlider.slideToStop");
  return (
    <SlideToConfirm {...props} stopsRobot label={label} onConfirm={stopRobot}>
      {mark}
    </SlideToConfirm>
  );
}
