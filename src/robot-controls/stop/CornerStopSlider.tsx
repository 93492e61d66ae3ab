import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerSize } from "./BareStopSlider";

/**
 * The stop of a screen that has something else in its upper right corner. While the robot may be moving, the stop
 * slider takes that place: no notice ever covers it there.
 */
export function CornerStopSlider({ style }: { style?: ViewStyle }) {
  const isMoving = useMoving(({ isMoving }) => isMoving);
  return isMoving && <EmergencyStopSlider size={cornerSize} style={style} />;
}
