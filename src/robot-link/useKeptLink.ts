import { useSegments } from "expo-router";
import { useEffect } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";

import { link } from "./link";
import { useRobotStore } from "./useRobotStore";

/** Screens that need the robot. The others leave the link as it is, or deal with it themselves. */
const needRobot = [
  "(home)",
  "(console)",
  "(config)",
  "(creation)",
  "(initialization)",
  "(device)/networkSetup",
  "(device)/joystickSetup",
];

/** Keeps the one link to the robot open from the first screen on that needs it. */
export function useKeptLink() {
  const route = useSegments().join("/");
  const isNeeded = needRobot.some((screen) => route.startsWith(screen));
  const url = useRobotStore(({ wsUrl }) => wsUrl);
  useEffect(() => {
    if (!isNeeded) return;
    link.setToastApi(errorToasts);
    link.connect(url, { reconnectInterval: 1_000 });
  }, [isNeeded, url]);
}
