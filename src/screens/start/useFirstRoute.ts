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

/** If no robot has answered after this time, the app starts on the device screen. */
const ROBOT_ANSWER_MS = 1_000;

/** The first screen of the app, or undefined until the app knows it. The result never changes after that. */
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
    // `useLinkLifecycle` connects only when the tablet uses Wi-Fi, not mobile data. The change can take two seconds.
    await step(phoneWifi.keepOnWifi("robot"));
    await step(pause(ROBOT_ANSWER_MS));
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
