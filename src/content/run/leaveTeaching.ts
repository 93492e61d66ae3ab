import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { type Reply, robotApi, useRobotStore } from "@/robot-link";

import { isAccepted, isBack, robotNow } from "./Run";

/** How long a robot may take into teaching mode, and out of it. */
export const ENTERING_MS = 8_000;
export const LEAVING_MS = 10_000;

/**
 * Leads a robot out of teaching mode: behind the answer to the command that has led it there, and also once a lost link
 * is back.
 */
export async function leaveTeaching(entering: Promise<Reply>, accid = robotNow().accid) {
  const hasBegun = entering.then(
    ({ data }) => isAccepted(data),
    () => true,
  );
  const isOnItsWay = await Promise.race([hasBegun, pause(LEAVING_MS)]);
  if (!(await isBack(accid))) return;
  // Before it has arrived in that mode, it would refuse to leave it.
  if (isOnItsWay) {
    await until(useRobotStore, ({ robot }) => ["Teaching", "Damped"].includes(robot.robotStatus), ENTERING_MS);
  }
  await robotApi.requestExitTeaching(LEAVING_MS).catch((error) => console.warn("[run] still teaching", error));
  await until(useRobotStore, ({ robot }) => robot.robotStatus !== "Teaching", LEAVING_MS);
}
