import type { ViewStyle } from "react-native";

import { Icon } from "@/core/views/Icon";
import { Stop } from "@/core/views/icons/drawnIcons";

import type { SlideSize } from "./SlideToConfirm";
import { stopRobot } from "./stopRobot";
import { StopSlider } from "./StopSlider";
import { useCanStop } from "./useCanStop";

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
  const canStop = useCanStop();
  const stop = async () => {
    if (await stopRobot()) onEmergencyStop?.();
  };
  if (!canStop) return null;
  return (
    <StopSlider size={size} style={style} onConfirm={stop}>
      <Icon of={Stop} size={28} color="#FFFFFF" />
    </StopSlider>
  );
}
