import { createFlow } from "@/core/flow";
import { until } from "@/core/until";
import { hasReported, robotApi, useRobotStore } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";

import { requireMapSuccess } from "../answers";
import { readGoals } from "./createRouteRun";
import { updateTour } from "./routeMission";
import { routeRunStoreOf } from "./routeRunStore";

/**
 * Asks the robot over each new link whether it is on a tour, which it continues while the app is closed. If so, every
 * screen has a stop slider. Returns a function that ends the search.
 */
export function watchForTours() {
  const { run, stop } = createFlow();
  run(async (step) => {
    for (;;) {
      await step(until(useRobotStore, hasReported));
      await step(findTour().catch((error) => console.warn("[map] no tour was found", error)));
      await step(until(useRobotStore, ({ robot }) => !robot.isConnected));
    }
  });
  return stop;
}

async function findTour() {
  const status = await requireMapSuccess(robotApi.requestSystemStatus());
  const { process_status, loaded_task_name: route, loaded_map_name: map } = status;
  if (process_status !== NAVIGATING || typeof route !== "string" || typeof map !== "string") return;
  const run = routeRunStoreOf(route, map);
  updateTour(run, status);
  await readGoals(run);
}
