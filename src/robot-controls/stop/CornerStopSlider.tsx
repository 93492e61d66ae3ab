import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerSize } from "./BareStopSlider";

/**
 * For screens that have something else in their upper right corner. While the robot may be moving, the stop slider
 * takes this corner, where no notice can cover it.
 */
export function CornerStopSlider({ style }: { style?: ViewStyle }) {
  const isMoving = useMoving(({ isMoving }) => isMoving);
  return isMoving && <EmergencyStopSlider size={cornerSize} style={style} />;
}
