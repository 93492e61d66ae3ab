import type { ViewStyle } from "react-native";

import { Icon } from "@/core/views/Icon";
import { Stop } from "@/core/views/icons/drawnIcons";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { type SlideSize, SlideToConfirm } from "./SlideToConfirm";
import { stopRobot, useStops } from "./stopRobot";

type EmergencyStopSliderProps = {
  size?: SlideSize;
  /** Its place on the screen. */
  style?: ViewStyle;
  /** After each successful stop. */
  onEmergencyStop?: () => void;
};

const fullSize = { width: 280, height: 60, fontSize: 20 };

/** Stops the robot at once. Away while the robot reports that it is stopped. */
export function EmergencyStopSlider({ size = fullSize, style, onEmergencyStop }: EmergencyStopSliderProps) {
  const { t } = useTranslation();
  const isDamped = useRobotStore(({ robot }) => robot.robotStatus === "Damped");
  const isStopped = useStops(({ isTold }) => isTold);
  const stop = async () => {
    if (await stopRobot()) onEmergencyStop?.();
  };
  if (isStopped || isDamped) return null;
  return (
    <SlideToConfirm
      size={size}
      style={style}
      isStop
      label={t("common.components.emergencyStopSlider.slideToStop")}
      onConfirm={stop}
    >
      <Icon of={Stop} size={28} color="#FFFFFF" />
    </SlideToConfirm>
  );
}
