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

/** Warns the user when the robot loses its position, and when its battery falls to 20 % and to 10 %. */
export function useWarnings(isLost: boolean) {
  useWarning(isLost ? "location" : undefined);

  const battery = useRobotStore(({ robot }) => parseFloat(robot.battery));
  const [band, setBand] = useState<Warning>();
  const low = battery < 11 ? "batteryRed" : "batteryYellow";
  const now = battery < 21 ? low : undefined;
  // While the level is unknown, the warning stays.
  if (!Number.isNaN(battery) && now !== band) setBand(now);
  useWarning(band);
}

/** A warning that the user has closed returns only after another warning, or after a time without any. */
function useWarning(warning?: Warning) {
  const isFocused = useIsFocused();
  const [closed, setClosed] = useState<Warning>();
  if (closed && closed !== warning) setClosed(undefined);
  useEffect(() => {
    if (!isFocused || !warning || closed) return;
    const onClose = () => setClosed(warning);
    errorToasts.show({ id: warning, title: titles[warning], iconColor: warning, isOverMap: true, onClose });
    return () => errorToasts.close(warning);
  }, [warning, closed, isFocused]);
}
