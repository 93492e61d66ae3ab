import type { Href } from "expo-router";
import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { useTimeZoneStore } from "@/core/timeZone";
import { useUserStore } from "@/core/useUserStore";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { useWhile } from "@/core/useWhile";
import { phoneWifi } from "@/platform/phoneWifi";
import { useWebSocket } from "@/robot-link";
import { useLocaleStore } from "@/texts";

const PATIENCE_MS = 1_000;
/** For the tablet to turn to the robot's Wi-Fi: with a SIM card it takes up to two seconds. */
const TURNING_MS = 3_000;

/** Where the app begins: nothing until it is known, and then always the same. */
export function useFirstRoute(): Href | undefined {
  const isUserLoaded = useUserStore((state) => state._hasHydrated);
  const isLocaleLoaded = useLocaleStore((state) => state._hasHydrated);
  const isTimeZoneLoaded = useTimeZoneStore((state) => state._hasHydrated);
  const isVoiceEntryLoaded = useVoiceQuickEntryStore((state) => state._hasHydrated);
  const isLoaded = isUserLoaded && isLocaleLoaded && isTimeZoneLoaded && isVoiceEntryLoaded;
  const isSignedIn = useUserStore((state) => !!state.token);
  const { isConnected } = useWebSocket();
  const [isRobotMissing, setIsRobotMissing] = useState(false);
  const [route, setRoute] = useState<Href>();

  const waiting = useFlow(async (step) => {
    // Nothing looks for the robot before that.
    await step(Promise.race([phoneWifi.keepOnWifi("robot"), pause(TURNING_MS)]));
    await step(pause(PATIENCE_MS));
    setIsRobotMissing(true);
  });
  useWhile(isSignedIn, waiting);

  if (route) return route;
  const found = isSignedIn ? withLogin(isConnected, isRobotMissing) : isLoaded ? "/(auth)/login" : undefined;
  if (found) setRoute(found);
  return found;
}

function withLogin(isConnected: boolean, isRobotMissing: boolean) {
  if (isConnected) return "/(home)/home";
  return isRobotMissing ? "/(device)" : undefined;
}
