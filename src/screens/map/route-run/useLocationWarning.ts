import { useIsFocused } from "expo-router";
import { useEffect } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";

const toast = "route-run-location";

/** Warns each time that the robot no longer knows where it is. */
export function useLocationWarning(isLost: boolean) {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused || !isLost) return;
    const title = "map.routeRun.messages.locationError";
    errorToasts.show({
      id: toast,
      title,
      iconColor: "location",
      isBesideButton: true,
      onClose: () => errorToasts.close(toast),
    });
    return () => errorToasts.close(toast);
  }, [isLost, isFocused]);
}
