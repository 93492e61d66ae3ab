import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerStop } from "./StopKnob";

/**
 * The stop of a screen that has something else in its upper right corner: while the app moves the robot, that makes room.
 * There, no notice ever covers it.
 */
export function MovingStop({ style }: { style?: ViewStyle }) {
  const isMoving = useMoving(({ isMoved }) => isMoved);
  return isMoving && <EmergencyStopSlider size={cornerStop} style={style} />;
}
