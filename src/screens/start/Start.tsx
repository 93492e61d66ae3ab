import { router } from "expo-router";
import { useEffect } from "react";

import { useFirstRoute } from "./useFirstRoute";

/** An empty screen below the splash screen. As soon as the app knows its first screen, it opens that screen. */
export function Start() {
  const route = useFirstRoute();
  useEffect(() => {
    if (route) router.replace(route);
  }, [route]);
  return null;
}
