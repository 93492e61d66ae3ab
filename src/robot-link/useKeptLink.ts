import { useSegments } from "expo-router";
import { useEffect, useRef } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";
import { useUserStore } from "@/core/useUserStore";
import { phoneWifi } from "@/platform/phoneWifi";

import { link } from "./link";
import { linkPlanOf } from "./linkPlan";
import { useRobotStore } from "./useRobotStore";

/** By then the robot has told whether it goes on, and got what a run sends at its end. */
const CLOSING_MS = 2_000;

/** Owns the link: opens it for the screens that need the robot, each in its own way, and ends it with the login. */
export function useKeptLink(isRunning: boolean) {
  const isSignedIn = useUserStore(({ token }) => !!token);
  const route = useSegments().join("/");
  const url = useRobotStore(({ wsUrl }) => wsUrl);
  useEffect(() => {
    const { isNeeded, isSilent, isInTheWay: _, ...options } = linkPlanOf(route);
    link.setToastApi(isSilent ? undefined : errorToasts);
    link.setOptions(options);
    if (!isNeeded || !isSignedIn) return;
    let isCurrent = true;
    void phoneWifi.hold().then(() => isCurrent && link.connect(url));
    return () => void (isCurrent = false);
  }, [route, url, isSignedIn]);
  useEffect(holdWifi, []);
  const { isInTheWay } = linkPlanOf(route);
  // A run keeps its stop wherever a link may lead.
  useEffect(() => {
    if (isInTheWay && !isRunning) link.disconnect();
  }, [isInTheWay, isRunning]);

  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  /** A run outlives the login, and its stop needs the link, also one that is lost for a while. */
  const isHeld = useRef(false);
  useEffect(() => {
    if (isSignedIn || isRunning) return void (isHeld.current = isRunning);
    if (!isHeld.current) return link.disconnect();
    if (!isConnected) return;
    const closing = setTimeout(() => {
      isHeld.current = false;
      link.disconnect();
    }, CLOSING_MS);
    return () => clearTimeout(closing);
  }, [isSignedIn, isRunning, isConnected]);
}

/** Whenever the link is lost, the tablet may have to join the robot's Wi-Fi anew; once nothing seeks the robot, it is free. */
function holdWifi() {
  return useRobotStore.subscribe(({ robot }, before) => {
    if (robot === before.robot || robot.isConnected) return;
    if (robot.isGivenUp || robot.isManualDisconnect) phoneWifi.letGo();
    else void phoneWifi.hold();
  });
}
