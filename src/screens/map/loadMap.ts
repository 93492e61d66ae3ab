import type { Step } from "@/core/flow";
import { showTip } from "@/core/overlays/showTip";
import { robotApi } from "@/robot-link";
import { MAPPING } from "@/robot-link/robotApi";
import { i18n } from "@/texts";

import { TIMEOUT_MS, Refusal, requireSuccess } from "./answers";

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
 * Call this before something is saved: the robot saves guide points and routes only into its loaded map. If it has lost
 * its map because it was switched off, it loads this one again. Returns nothing if it has loaded another map. Otherwise,
 * no screen loads another one until the flow ends or the returned function is called.
 */
export async function lockMap(step: Step, name: string) {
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

/** With a loaded map, the robot can neither load another one nor create one. */
export async function unloadMap(step: Step, timeoutMs: number) {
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
 * flow ends, no other screen loads one. Resolves with the robot's status if the map was already loaded.
 */
export async function loadMap(step: Step, name: string, { onStage, unwrap = requireSuccess }: Loading = {}) {
  await step(takeTurn(step));
  // The steps share one time limit, since "Loading..." covers the app meanwhile.
  const end = performance.now() + TIMEOUT_MS;
  const left = () => Math.max(0, end - performance.now());
  const status = await step(unwrap(robotApi.boundTo(step).requestSystemStatus(left())));
  if (status.loaded_map_name === name) return status;
  // The robot is making a map, which would be lost. The user can save or discard it with "Create Map".
  if (status.process_status === MAPPING) {
    showTip(i18n.t("common.robotRunning"));
    step.stop();
    return new Promise<never>(() => {});
  }
  if (status.loaded_map_name !== "") {
    onStage?.("unloading");
    await step(unloadMap(step, left()));
  }
  onStage?.("loading");
  await step(unwrap(delayNextJob(robotApi.requestActiveMap(name, left()))));
  return undefined;
}
