import { useSegments } from "expo-router";
import { useEffect } from "react";

import { leaveRobot } from "./takeRobot";

/** One rule for all screens: whoever leaves before the robot has begun, wants nothing to begin. */
export function useLeaveRobot() {
  const screen = useSegments().join("/");
  useEffect(() => leaveRobot, [screen]);
}
