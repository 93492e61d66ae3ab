import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerStop } from "./StopKnob";

/** The stop of a screen that needs its upper right corner for something else; there only while the app moves the robot. */
export function MovingStop({ style }: { style: ViewStyle }) {
  const isMoving = useMoving(({ isMoved }) => isMoved);
  return isMoving && <EmergencyStopSlider size={cornerStop} style={style} />;
}
