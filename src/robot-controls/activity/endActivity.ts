import { isLimp, useRobotStore } from "@/robot-link";

import { useStops } from "../stop/stops";
import { cancelLeavingMode } from "./leaveMode";
import { cancelAllMissions } from "./missions";
import { forbidLateOrders } from "./orders";
import { useActivity } from "./useActivity";

/** "stop": a stop slider. "limp": the robot was stopped in another way, such as with its gamepad. */
function endActivity(why: "stop" | "limp") {
  cancelLeavingMode();
  forbidLateOrders();
  cancelAllMissions(why);
  useActivity.getState().hold?.end(why);
}

useStops.subscribe(({ unanswered, done }, before) => {
  // A stop and an exit also end the missions. This does not wait for the robot's answer.
  if (unanswered > before.unanswered) cancelAllMissions("exit");
  if (done > before.done) endActivity("stop");
});

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  if (!isLimp(robot)) return;
  // To leave its mode, the robot would have to get up.
  cancelLeavingMode();
  // A robot that was limp when the app connected to it has not been stopped. On its way up, a limp robot may change from
  // one limp state to the other.
  if (isLimp(before) || !before.robotStatus) return;
  const { isReportDue, unanswered } = useStops.getState();
  // If the report of a stop is still due, this is that report. The stop itself has already ended everything.
  if (!isReportDue) endActivity(unanswered > 0 ? "stop" : "limp");
});
