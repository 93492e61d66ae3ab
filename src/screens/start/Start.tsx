import { router } from "expo-router";
import { useEffect } from "react";

import { useFirstRoute } from "./useFirstRoute";

/** Lies under the splash screen until it is known where to begin. */
export function Start() {
  const route = useFirstRoute();
  useEffect(() => {
    if (route) router.replace(route);
  }, [route]);
  return null;
}
