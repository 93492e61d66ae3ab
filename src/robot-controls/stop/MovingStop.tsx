import type { ViewStyle } from "react-native";

import { EmergencyStopSlider } from "./EmergencyStopSlider";
import { useStopsInSight } from "./stopsInSight";
import { cornerStop } from "./StopSlider";

/** The stop of a screen that needs its upper right corner for something else; there only while the app moves the robot. */
export function MovingStop({ style }: { style: ViewStyle }) {
  const isMoving = useStopsInSight(({ movements }) => movements > 0);
  return isMoving && <EmergencyStopSlider size={cornerStop} style={style} />;
}
