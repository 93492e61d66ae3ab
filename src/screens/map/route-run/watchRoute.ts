import { useSegments } from "expo-router";
import { useEffect } from "react";

import { robotApi, useRobotStore } from "@/robot-link";
import { onEachLink } from "@/robot-link/onEachLink";
import { useRepeated } from "@/robot-link/useRepeated";

import { succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { followedRuns, openRouteRun } from "./createRouteRun";

const AGAIN_MS = 2_000;

/** A robot on its way has a stop on every screen, and whoever takes it ends its route, also if nobody here has sent it off. */
async function look() {
  const { isConnected, accid } = useRobotStore.getState().robot;
  const isOld = () => followedRuns().length > 0 || useRobotStore.getState().robot.accid !== accid;
  if (!isConnected || isOld()) return;
  const account = await succeed(robotApi.requestSystemStatus()).catch(() => undefined);
  if (account?.process_status !== NAVIGATING || isOld()) return;
  const { loaded_task_name: route, loaded_map_name: map } = account;
  if (typeof route === "string" && typeof map === "string") openRouteRun(route, map).notice(account);
}

/** It may have walked on while the app was restarted. */
export const watchRoute = () => onEachLink(look);

/** Where tours are at hand, another tablet may send it off at any time. */
export function useRouteWatch() {
  const [room] = useSegments();
  const isTouring = room === "(tour)" || room === "(map)" || room === "(vip)";
  useEffect(watchRoute, []);
  useRepeated(look, AGAIN_MS, isTouring);
}
