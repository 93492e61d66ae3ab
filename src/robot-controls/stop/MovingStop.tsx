import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerStop } from "./StopKnob";

/**
 * The stop of a screen that has something else in its upper right corner. While the robot may be moving, the stop takes
 * that place: no notice ever covers it there.
 */
export function MovingStop({ style }: { style?: ViewStyle }) {
  const isMoving = useMoving(({ isMoved }) => isMoved);
  return isMoving && <EmergencyStopSlider size={cornerStop} style={style} />;
}
