import type { Step } from "@/core/flow";
import { endRoute } from "@/robot-controls/run/robotTask";
import { type Reply, robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import { hasSucceeded, PATIENCE_MS, Refusal, succeed } from "./answers";

/** Of `process_status`. */
export const READY = 3;
export const NAVIGATING = 4;

/** What the robot was last asked to change: until it has answered, nobody knows which map it will have. */
let lastChange: Promise<unknown> = Promise.resolve();

function change(reply: Promise<Reply>) {
  lastChange = reply.catch(() => {});
  return reply;
}

type Loading = {
  /** It takes longer now: the robot stops its navigation, or loads the map. */
  onStage?: (stage: "stopping" | "activating") => void;
  succeed?: typeof succeed;
};

/**
 * Makes a map the one that the robot has loaded, which it answers questions about guide points and routes for. Gives
 * back the robot's state if that was so before.
 */
export async function loadMap(step: Step, name: string, { onStage, succeed: judge = succeed }: Loading = {}) {
  await step(lastChange);
  const status = await step(judge(robotApi.until(step).requestSystemStatus(PATIENCE_MS)));
  if (status.process_status !== NAVIGATING) endRoute();
  if (status.loaded_map_name === name) return status;
  if (status.loaded_map_name !== "") {
    onStage?.("stopping");
    if (!(await step(hasSucceeded(change(robotApi.requestStopNavi(PATIENCE_MS))))))
      throw new Refusal(i18n.t("map.mapList.stopNavigationFailed"));
    endRoute();
  }
  onStage?.("activating");
  await step(judge(change(robotApi.requestActiveMap(name, PATIENCE_MS))));
}
