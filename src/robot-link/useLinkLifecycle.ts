import { useSegments } from "expo-router";
import { useEffect } from "react";

import { useUserStore } from "@/core/useUserStore";
import { phoneWifi } from "@/platform/phoneWifi";

import { link } from "./link";
import { endLinkAtRest } from "./linkEnd";
import { linkPlanOf } from "./linkPlan";
import { useRobotStore } from "./useRobotStore";

/**
 * Manages the link: opens it for the screens that need the robot, with the options of each screen, and ends it when the
 * user signs out.
 */
export function useLinkLifecycle() {
  const isSignedIn = useUserStore(({ token }) => !!token);
  const route = useSegments().join("/");
  const url = useRobotStore(({ wsUrl }) => wsUrl);
  useEffect(() => {
    const { opensLink, isSilent, endsLink: _, ...options } = linkPlanOf(route);
    link.setSilent(isSilent);
    link.setOptions(options);
    if (!opensLink || !isSignedIn) return;
    let isCurrent = true;
    void phoneWifi.keepOnWifi("robot").then(() => isCurrent && link.connect(url));
    return () => void (isCurrent = false);
  }, [route, url, isSignedIn]);
  useEffect(keepWifi, []);
  const { endsLink } = linkPlanOf(route);
  const isUnwanted = !isSignedIn || endsLink;
  useEffect(() => (isUnwanted ? endLinkAtRest() : undefined), [isUnwanted]);
  // Leaving the fleet's screens, also with the back button, frees the tablet's Wi-Fi: all other screens need the
  // internet, which a fleet's network may not have.
  useEffect(() => (endsLink ? () => phoneWifi.release("fleet") : undefined), [endsLink]);
}

/**
 * When the link is lost, the tablet may have to join the robot's Wi-Fi again. When the app no longer tries to reach the
 * robot, the tablet may use any Wi-Fi.
 */
function keepWifi() {
  return useRobotStore.subscribe(({ robot }, before) => {
    if (robot === before.robot || robot.isConnected) return;
    if (robot.isGivenUp || robot.isManualDisconnect) phoneWifi.release("robot");
    else void phoneWifi.keepOnWifi("robot");
  });
}
