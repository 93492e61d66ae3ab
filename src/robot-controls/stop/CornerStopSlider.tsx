import type { ViewStyle } from "react-native";

import { useMoving } from "@/robot-link/linkEnd";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { cornerSize } from "./BareStopSlider";

/**
 * A stop slider in the upper right corner, for screens that usually show something else there. It is only visible while
 * the robot may be moving. No notice can cover this corner.
 */
export function CornerStopSlider({ style }: { style?: ViewStyle }) {
  const isMoving = useMoving(({ isMoving }) => isMoving);
  return isMoving && <EmergencyStopSlider size={cornerSize} style={style} />;
}
