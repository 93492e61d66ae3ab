import { useIsFocused } from "expo-router";
import { useEffect, useState } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";
import { useRobotStore } from "@/robot-link";

const titles = {
  location: "map.routeRun.messages.locationError",
  batteryRed: "map.routeRun.battery.low10",
  batteryYellow: "map.routeRun.battery.low20",
} as const;
type Warning = keyof typeof titles;

/** Warns each time that the robot no longer knows where it is, and once for each band that its battery comes into. */
export function useWarnings(isLost: boolean) {
  useWarning(isLost ? "location" : undefined);

  const battery = useRobotStore(({ robot }) => parseFloat(robot.battery));
  const [band, setBand] = useState<Warning>();
  const low = battery < 11 ? "batteryRed" : "batteryYellow";
  const now = battery < 21 ? low : undefined;
  // One that is unknown says nothing.
  if (!Number.isNaN(battery) && now !== band) setBand(now);
  useWarning(band);
}

/** Once closed, it stays so until there is another one, or none. */
function useWarning(warning?: Warning) {
  const isFocused = useIsFocused();
  const [closed, setClosed] = useState<Warning>();
  if (closed && closed !== warning) setClosed(undefined);
  useEffect(() => {
    if (!isFocused || !warning || closed) return;
    const onClose = () => setClosed(warning);
    errorToasts.show({ id: warning, title: titles[warning], iconColor: warning, isBesideButton: true, onClose });
    return () => errorToasts.close(warning);
  }, [warning, closed, isFocused]);
}
