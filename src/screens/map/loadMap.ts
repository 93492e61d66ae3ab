import type { Step } from "@/core/flow";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { type Reply, robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import { beginPatience, PATIENCE_MS, Refusal, succeed } from "./answers";

/** Of `process_status`. */
export const MAPPING = 1;
export const READY = 3;
export const NAVIGATING = 4;

/** What the robot was last asked to change: until it has answered, nobody knows which map it will have. */
let lastChange: Promise<unknown> = Promise.resolve();

function change(reply: Promise<Reply>) {
  lastChange = reply.catch(() => {});
  return reply;
}

/** Until the flow ends, or the returned function is called, no screen loads another map. */
export async function holdMap(step: Step) {
  const before = lastChange;
  let letGo = () => {};
  lastChange = new Promise<void>((resolve) => (letGo = resolve));
  step.atEnd(letGo);
  await step(before);
  return letGo;
}

/**
 * What is listed, saved or deleted is the loaded map's, and another tablet may have loaded another one. A robot that was
 * switched off gets its map back.
 */
export async function isStillLoaded(step: Step, name: string) {
  const status = await step(succeed(robotApi.until(step).requestSystemStatus(PATIENCE_MS)));
  const { loaded_map_name: loaded, process_status: at } = status;
  const hasNone = loaded === "" && at !== MAPPING;
  if (hasNone) await step(succeed(robotApi.requestActiveMap(name, PATIENCE_MS)));
  else if (loaded !== name) showTip(i18n.t("map.routeRun.messages.mapTaskChanged"));
  return hasNone || loaded === name;
}

/** A robot with a map neither loads another one nor makes one. */
export async function stopNavigation(timeoutMs: number) {
  try {
    await succeed(change(robotApi.requestStopNavi(timeoutMs)));
  } catch (cause) {
    throw new Refusal(i18n.t("map.mapList.stopNavigationFailed"), { cause });
  }
}

type Loading = {
  /** It takes longer now: the robot stops its navigation, or loads the map. */
  onStage?: (stage: "stopping" | "activating") => void;
  /** What is left of a longer job's time. */
  left?: () => number;
  judge?: typeof succeed;
};

/**
 * Makes a map the one that the robot has loaded, which it answers questions about guide points and routes for. Gives
 * back the robot's state if that was so before.
 */
export async function loadMap(step: Step, name: string, { onStage, left, judge = succeed }: Loading = {}) {
  await step(lastChange);
  left ??= beginPatience();
  const status = await step(judge(robotApi.until(step).requestSystemStatus(left())));
  if (status.loaded_map_name === name) return status;
  if (status.loaded_map_name !== "") {
    onStage?.("stopping");
    await step(stopNavigation(left()));
  }
  onStage?.("activating");
  await step(judge(change(robotApi.requestActiveMap(name, left()))));
}
