import { useEffect } from "react";
import type { ViewStyle } from "react-native";

import { InterruptExitSlider } from "@/robot-controls/stop/InterruptExitSlider";

import { interruptSwarmAction, useFleetRun } from "./fleetRun";

const setIsHeld = (isHeld: boolean) => useFleetRun.setState({ isHeld });

/** Ends the performance of all robots of the fleet. */
export function FleetExitSlider({ style }: { style?: ViewStyle }) {
  useEffect(() => () => setIsHeld(false), []);
  return <InterruptExitSlider style={style} onExit={interruptSwarmAction} onHold={setIsHeld} />;
}
