import { isLimp, useRobotStore } from "@/robot-link";

import { useStops } from "../stop/stops";
import { cancelLeavingMode } from "./leaveMode";
import { cancelAllMissions } from "./missions";
import { forbidLateOrders } from "./orders";
import { useActivity } from "./useActivity";

/** Call this when the robot was stopped, so that it does not continue anything that it was told before. */
function endActivity(why: "stop" | "limp") {
  cancelLeavingMode();
  forbidLateOrders();
  cancelAllMissions(why);
  useActivity.getState().hold?.end(why);
}

useStops.subscribe(({ unanswered, done }, before) => {
  // A stop or an exit ends the missions at once, without waiting for the robot's answer.
  if (unanswered > before.unanswered) cancelAllMissions("exit");
  if (done > before.done) endActivity("stop");
});

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  if (!isLimp(robot)) return;
  // To leave its mode, a limp robot would have to get up.
  cancelLeavingMode();
  // On its way up, a limp robot may change from one limp state to the other. Without an earlier report, the robot may
  // have been limp for a long time. In both cases, nobody has just stopped it.
  if (isLimp(before) || !before.robotStatus) return;
  const { isReportDue, unanswered } = useStops.getState();
  // If the report of a stop is still due, this report belongs to that stop, which has already ended everything.
  if (!isReportDue) endActivity(unanswered > 0 ? "stop" : "limp");
});
