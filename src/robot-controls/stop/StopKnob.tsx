import type { ReactNode } from "react";
import type { ViewStyle } from "react-native";

import { Icon } from "@/core/views/Icon";
import { Stop } from "@/core/views/icons/drawnIcons";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { useHand } from "../hand/useHand";
import { type SlideSize, SlideToConfirm } from "./SlideToConfirm";
import { stopRobot } from "./stopRobot";

/** In the upper right corner of a screen. */
export const cornerStop = { width: 240, height: 48, fontSize: 16 };

/**
 * Until the robot reports that it lies stopped: it may have confirmed that, and go on. One that was told to get up again
 * may do so before it reports that.
 */
export function useCanStop() {
  const isLying = useRobotStore(({ robot }) => robot.robotStatus === "Damped");
  const isOrdered = useHand(({ orders }) => orders.some(({ end }) => !end));
  return !isLying || isOrdered;
}

type StopKnobProps = { size: SlideSize; mark?: ReactNode; style?: ViewStyle; onHold: (isHeld: boolean) => void };

/** The emergency stop itself, wherever it lies. */
export function StopKnob({ mark = <Icon of={Stop} size={28} color="#FFFFFF" />, ...props }: StopKnobProps) {
  const { t } = useTranslation();
  const label = t("common.components.emergencyStopSlider.slideToStop");
  return (
    <SlideToConfirm {...props} isStop label={label} onConfirm={stopRobot}>
      {mark}
    </SlideToConfirm>
  );
}
