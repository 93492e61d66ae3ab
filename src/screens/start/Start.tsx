import { router } from "expo-router";
import { hide } from "expo-splash-screen";
import { useEffect } from "react";

import { useFirstRoute } from "./useFirstRoute";

/** Lies under the splash screen until the first real screen is known. */
export function Start() {
  const route = useFirstRoute();
  useEffect(() => {
    if (!route) return;
    hide();
    router.replace(route);
  }, [route]);
  return null;
}
