import { useSegments } from "expo-router";
import { hide, preventAutoHideAsync } from "expo-splash-screen";
import { useEffect } from "react";

void preventAutoHideAsync();

/** Hides the splash screen when the first screen is open, even if a link from outside has opened that screen. */
export function useSplashScreen() {
  const isStarting = useSegments().join("") === "";
  useEffect(() => {
    if (!isStarting) hide();
  }, [isStarting]);
}
