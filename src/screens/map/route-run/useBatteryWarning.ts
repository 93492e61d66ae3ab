import { useIsFocused } from "expo-router";
import { useEffect, useState } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";
import { useRobotStore } from "@/robot-link";

type Band = "red" | "yellow" | "fine";
const bandOf = (battery: number): Band => (battery < 11 ? "red" : battery < 21 ? "yellow" : "fine");

const warnings = {
  red: { title: "map.routeRun.battery.low10", iconColor: "batteryRed" },
  yellow: { title: "map.routeRun.battery.low20", iconColor: "batteryYellow" },
} as const;
const toast = "route-run-battery";

/** Warns once for each band that the battery comes into; one that is unknown says nothing. */
export function useBatteryWarning() {
  const battery = useRobotStore(({ robot }) => parseFloat(robot.battery));
  const isFocused = useIsFocused();
  const [{ band, isClosed }, setWarning] = useState<{ band: Band; isClosed: boolean }>({
    band: "fine",
    isClosed: false,
  });
  if (!Number.isNaN(battery) && bandOf(battery) !== band) setWarning({ band: bandOf(battery), isClosed: false });

  useEffect(() => {
    if (!isFocused || isClosed || band === "fine") return;
    errorToasts.show({
      id: toast,
      ...warnings[band],
      isBesideButton: true,
      onClose: () => setWarning({ band, isClosed: true }),
    });
    return () => errorToasts.close(toast);
  }, [band, isClosed, isFocused]);
}
