import { useSegments } from "expo-router";
import { hide, preventAutoHideAsync } from "expo-splash-screen";
import { useEffect } from "react";

void preventAutoHideAsync();

/** Keeps the splash screen up until the first real screen is there, whether the start or a link leads to it. */
export function useSplashScreen() {
  const isStarting = useSegments().join("") === "";
  useEffect(() => {
    if (!isStarting) hide();
  }, [isStarting]);
}
