import { useIsFocused } from "expo-router";
import { useEffect, useState } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

type Band = "red" | "yellow" | "fine";
const bandOf = (battery: number): Band => (battery < 11 ? "red" : battery < 21 ? "yellow" : "fine");

const toast = "route-run-battery";

/** Warns once for each band that the battery comes into; one that is unknown says nothing. */
export function useBatteryWarning() {
  const { t } = useTranslation();
  const battery = useRobotStore(({ robot }) => parseFloat(robot.battery));
  const isFocused = useIsFocused();
  const [{ band, isClosed }, setWarning] = useState<{ band: Band; isClosed: boolean }>({
    band: "fine",
    isClosed: false,
  });
  if (!Number.isNaN(battery) && bandOf(battery) !== band) setWarning({ band: bandOf(battery), isClosed: false });

  const title = t(band === "red" ? "map.routeRun.battery.low10" : "map.routeRun.battery.low20");
  useEffect(() => {
    if (!isFocused || isClosed || band === "fine") return;
    const iconColor = band === "red" ? "batteryRed" : "batteryYellow";
    errorToasts.show({ id: toast, title, iconColor, onClose: () => setWarning({ band, isClosed: true }) });
    return () => errorToasts.close(toast);
  }, [band, isClosed, isFocused, title]);
}
