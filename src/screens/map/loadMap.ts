import type { Step } from "@/core/flow";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { type Reply, robotApi } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";
import { i18n } from "@/texts";

import { startTimeLimit, TIMEOUT_MS, Refusal, succeed } from "./answers";

/** The values of `process_status`. */
export const MAPPING = 1;
export const READY = 3;
export { NAVIGATING };

/** The last request that changes the loaded map. Until it is answered, nobody knows which map the robot will have. */
let lastChange: Promise<unknown> = Promise.resolve();

function change(reply: Promise<Reply>) {
  lastChange = reply.catch(() => {});
  return reply;
}

/** Until the flow ends or the returned function is called, no screen loads another map. */
export async function holdMap(step: Step) {
  const before = lastChange;
  let letGo = () => {};
  lastChange = new Promise<void>((resolve) => (letGo = resolve));
  step.atEnd(letGo);
  await step(before);
  return letGo;
}

/**
 * Whether this map is still loaded. The robot lists, saves and deletes only for the loaded map, and another tablet may
 * have loaded another one. If the robot has lost its map because it was switched off, it loads this one again.
 */
export async function isStillLoaded(step: Step, name: string) {
  const status = await step(succeed(robotApi.boundTo(step).requestSystemStatus(TIMEOUT_MS)));
  const { loaded_map_name: loaded, process_status: at } = status;
  const hasNone = loaded === "" && at !== MAPPING;
  if (hasNone) await step(succeed(robotApi.requestActiveMap(name, TIMEOUT_MS)));
  else if (loaded !== name) showTip(i18n.t("map.routeRun.messages.mapTaskChanged"));
  return hasNone || loaded === name;
}

/** Deletes a map, unless the robot is walking a route on it. */
export async function deleteMap(step: Step, name: string) {
  const status = await step(succeed(robotApi.boundTo(step).requestSystemStatus(TIMEOUT_MS)));
  const isInUse = status.process_status === NAVIGATING && status.loaded_map_name === name;
  if (isInUse) throw new Refusal(i18n.t("common.robotRunning"));
  await step(succeed(robotApi.requestDeleteMap(name, TIMEOUT_MS)));
}

/** Unloads the map: with one, the robot can neither load another map nor create one. */
export async function stopNavigation(timeoutMs: number) {
  try {
    await succeed(change(robotApi.requestStopNavi(timeoutMs)));
  } catch (cause) {
    throw new Refusal(i18n.t("map.mapList.stopNavigationFailed"), { cause });
  }
}

type Loading = {
  /** Called before a step that takes longer: the robot stops its navigation, or loads the map. */
  onStage?: (stage: "stopping" | "activating") => void;
  /** The remaining time, if this is part of a longer job. */
  left?: () => number;
  /** Does not end a tour on another map: the user has not chosen this one. */
  keepsTour?: boolean;
  unwrap?: typeof succeed;
};

/**
 * Makes the robot load a map. What it reports about guide points and routes is always for the loaded map. If the map
 * was already loaded, this resolves with the robot's status.
 */
export async function loadMap(step: Step, name: string, options: Loading = {}) {
  const { onStage, keepsTour, unwrap = succeed } = options;
  await step(lastChange);
  const left = options.left ?? startTimeLimit();
  const status = await step(unwrap(robotApi.boundTo(step).requestSystemStatus(left())));
  if (status.loaded_map_name === name) return status;
  if (keepsTour && status.process_status === NAVIGATING) throw new Refusal(i18n.t("common.robotRunning"));
  if (status.loaded_map_name !== "") {
    onStage?.("stopping");
    await step(stopNavigation(left()));
  }
  onStage?.("activating");
  await step(unwrap(change(robotApi.requestActiveMap(name, left()))));
}
