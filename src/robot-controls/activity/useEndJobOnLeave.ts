import { useSegments } from "expo-router";
import { useEffect } from "react";

import { endPreparingJob } from "./takeRobot";

/** Used for all screens. If the user leaves a screen before the robot has begun to move, the job ends. */
export function useEndJobOnLeave() {
  const screen = useSegments().join("/");
  useEffect(() => endPreparingJob, [screen]);
}
