import { useIsFocused } from "expo-router";
import { useEffect } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";
import { useTranslation } from "@/texts";

const toast = "route-run-location";

/** Warns each time that the robot no longer knows where it is. */
export function useLocationWarning(isLost: boolean) {
  const { t } = useTranslation();
  const isFocused = useIsFocused();
  const title = t("map.routeRun.messages.locationError");
  useEffect(() => {
    if (!isFocused || !isLost) return;
    errorToasts.show({ id: toast, title, iconColor: "location", onClose: () => errorToasts.close(toast) });
    return () => errorToasts.close(toast);
  }, [isLost, isFocused, title]);
}
