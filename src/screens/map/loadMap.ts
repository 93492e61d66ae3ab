import type { Step } from "@/core/flow";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { robotApi } from "@/robot-link";
import { MAPPING, NAVIGATING } from "@/robot-link/robotApi";
import { i18n } from "@/texts";

import { TIMEOUT_MS, Refusal, requireSuccess } from "./answers";
import { type RobotTask, tasksOf } from "./tasks/robotTask";

/**
 * What the next job with a map has to wait for, since the robot has only one map loaded. A job can end while the robot
 * still loads a map for it. So the next one waits for the robot's answer, too, which `createSerialQueue` would not do.
 */
let busy: Promise<unknown> = Promise.resolve();
function delayNextJob<Result>(work: Promise<Result>) {
  busy = Promise.allSettled([busy, work]);
  return work;
}

/** Waits for the other jobs. The next one begins when the flow ends, or when the returned function is called. */
async function takeTurn(step: Step) {
  const before = busy;
  let letGo = () => {};
  void delayNextJob(new Promise<void>((resolve) => (letGo = resolve)));
  step.atEnd(letGo);
  await step(before);
  return letGo;
}

/**
 * Waits until this map can be used: the robot lists, saves and deletes guide points and routes only on the loaded map.
 * No screen loads another one until the flow ends or the returned function is called. Returns nothing if another tablet
 * has loaded another map. If the robot has lost its map because it was switched off, it loads this one again.
 */
export async function holdMap(step: Step, name: string) {
  const letGo = await step(takeTurn(step));
  const status = await step(requireSuccess(robotApi.boundTo(step).requestSystemStatus(TIMEOUT_MS)));
  if (status.loaded_map_name === name) return letGo;
  if (status.loaded_map_name === "" && status.process_status !== MAPPING) {
    await step(requireSuccess(delayNextJob(robotApi.requestActiveMap(name, TIMEOUT_MS))));
    return letGo;
  }
  letGo();
  showTip(i18n.t("map.routeRun.messages.mapTaskChanged"));
}

type Status = { process_status?: unknown; loaded_map_name?: unknown };

/**
 * Tells the user if the robot is walking a route or making a map, perhaps for another tablet, and ends the flow: the
 * robot goes on.
 */
async function requireIdle(step: Step, { process_status }: Status) {
  if (process_status !== NAVIGATING && process_status !== MAPPING) return;
  showTip(i18n.t("common.robotRunning"));
  step.stop();
  await step(undefined);
}

/**
 * Deletes a map, unless another tablet has changed its guide points or routes since the user has seen them. Then this
 * resolves with the new ones. The robot lists only those of its loaded map. `seen` is missing if they were not read, for
 * example because the map is damaged.
 */
export async function deleteMap(step: Step, name: string, seen?: RobotTask[]) {
  const robot = robotApi.boundTo(step);
  const status = await step(requireSuccess(robot.requestSystemStatus(TIMEOUT_MS)));
  if (status.loaded_map_name === name) {
    await step(requireIdle(step, status));
    if (seen) {
      const { task_details } = await step(requireSuccess(robot.requestGetAllTaskDetail(undefined, TIMEOUT_MS)));
      const now = tasksOf(task_details);
      if (JSON.stringify(now) !== JSON.stringify(seen)) return now;
    }
  }
  await step(requireSuccess(robotApi.requestDeleteMap(name, TIMEOUT_MS)));
}

/** With a loaded map, the robot can neither load another one nor create one. */
export async function unloadMap(step: Step, status: Status, timeoutMs: number) {
  await step(requireIdle(step, status));
  try {
    await step(requireSuccess(delayNextJob(robotApi.requestStopNavi(timeoutMs))));
  } catch (cause) {
    throw new Refusal(i18n.t("map.mapList.stopNavigationFailed"), { cause });
  }
}

type Loading = {
  /** Called before a step that takes longer: the robot unloads its map, or loads the new one. */
  onStage?: (stage: "unloading" | "loading") => void;
  unwrap?: typeof requireSuccess;
};

/**
 * Makes the robot load a map. What it reports about guide points and routes is always for the loaded map. Until the
 * flow ends, no other screen loads one. Resolves with whether the map was already loaded.
 */
export async function loadMap(step: Step, name: string, { onStage, unwrap = requireSuccess }: Loading = {}) {
  await step(takeTurn(step));
  // The steps share one time limit, since "Loading..." covers the app meanwhile.
  const end = performance.now() + TIMEOUT_MS;
  const left = () => Math.max(0, end - performance.now());
  const status = await step(unwrap(robotApi.boundTo(step).requestSystemStatus(left())));
  if (status.loaded_map_name === name) return true;
  await step(requireIdle(step, status));
  if (status.loaded_map_name !== "") {
    onStage?.("unloading");
    await step(unloadMap(step, status, left()));
  }
  onStage?.("loading");
  await step(unwrap(delayNextJob(robotApi.requestActiveMap(name, left()))));
  return false;
}
