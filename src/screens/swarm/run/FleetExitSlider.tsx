import type { ViewStyle } from "react-native";

import { InterruptExitSlider } from "@/robot-controls/stop/InterruptExitSlider";

import { interruptSwarmAction } from "./fleetRun";

/** Ends the performance of all robots of the fleet. */
export const FleetExitSlider = ({ style }: { style?: ViewStyle }) => (
  <InterruptExitSlider style={style} onExit={interruptSwarmAction} />
);
