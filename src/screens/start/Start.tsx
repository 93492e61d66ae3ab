import { router } from "expo-router";
import { useEffect } from "react";

import { useFirstRoute } from "./useFirstRoute";

/** An empty screen below the splash screen. It opens the first screen as soon as that is known. */
export function Start() {
  const route = useFirstRoute();
  useEffect(() => {
    if (route) router.replace(route);
  }, [route]);
  return null;
}
