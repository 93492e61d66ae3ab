import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerSize } from "./BareStopSlider";

/**
 * The stop slider of a screen that has something else in its upper right corner. It takes that place while the robot
 * may be moving: no notice ever covers it there.
 */
export function CornerStopSlider({ style }: { style?: ViewStyle }) {
  const isMoving = useMoving(({ isMoving }) => isMoving);
  return isMoving && <EmergencyStopSlider size={cornerSize} style={style} />;
}
