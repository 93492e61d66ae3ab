import { useSegments } from "expo-router";
import { useEffect } from "react";

import { leaveRobot } from "./takeRobot";

/** For all screens: if the user leaves before the robot has begun to move, it does not begin any more. */
export function useLeaveRobot() {
  const screen = useSegments().join("/");
  useEffect(() => leaveRobot, [screen]);
}
