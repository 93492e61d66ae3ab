import { createFlow, pause } from "@/core/flow";
import { useRobotTask } from "@/robot-controls/run/robotTask";
import { robotApi } from "@/robot-link";

import { succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { progressOf } from "./progress";
import type { RouteRunStore } from "./routeRunStore";

const LOOK_MS = 5_000;

/**
 * When its screen is left, the robot walks on, and every other screen has a stop for it. Looks now and then whether it
 * still does: the stop would stay for ever, and so would all that waits for the end of a run.
 */
export function createAfterwatch(run: RouteRunStore, id: string, dropRoute: () => unknown) {
  const watching = createFlow();
  const begin = () =>
    watching.run(async (step) => {
      while (useRobotTask.getState().dropRoute === dropRoute) {
        await step(pause(LOOK_MS));
        const state = await step(succeed(robotApi.until(step).requestSystemStatus()).catch(() => undefined));
        const { goals, status } = run.now();
        const isBehindIt = state?.loaded_task_name !== id || progressOf(state.passed, goals).isFinished;
        // It may only stand at a guide point, or be about to set off: it still owes an answer to its start.
        const mayWalk = !state || state.process_status === NAVIGATING || !isBehindIt || status === "waitingStart";
        if (!mayWalk) run.set({ stage: "ready", status: "waitingStart" });
      }
    });
  return { begin, end: watching.stop };
}
