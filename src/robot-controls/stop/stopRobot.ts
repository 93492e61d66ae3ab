import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isLimp, isRefusal, robotNow, useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";
import { i18n } from "@/texts";

import { allowLateOrders, forbidLateOrders } from "../activity/orders";
import { useActivity } from "../activity/useActivity";
import { sendStop } from "./sendStop";
import { countUnansweredStop, useStops } from "./stops";

/** In milliseconds: how long after its answer the robot may take to report that it is limp. */
const LIMP_REPORT_MS = 2_000;
/** Ends early if the tablet is connected to another robot, whose "Damped" has nothing to do with this stop. */
function untilReported() {
  const { accid } = robotNow();
  const isOver = ({ robot }: { robot: Reported }) => robot.robotStatus === "Damped" || robot.accid !== accid;
  return until(useRobotStore, isOver, LIMP_REPORT_MS);
}

/** Stops are numbered: this is the number of the latest one. */
let sent = 0;
/** The user was told of a success that covers all stops up to this number. Their failures are not shown any more. */
let told = 0;

const aboutStop = { isAboutStop: true };

/** The emergency stop. Every call sends it, and the user is told the outcome on whatever screen is open by then. */
export async function stopRobot() {
  const number = ++sent;
  const { accid } = robotNow();
  // Called before the stop is sent, since the robot may start an order before it answers.
  forbidLateOrders();
  const stopping = sendStop();
  const answered = countUnansweredStop();
  toastApi.loading(i18n.t("common.components.emergencyStopSlider.stopping"), aboutStop);
  const { answer, hasFallen } = await stopping;
  // If another robot has answered, the stop has failed.
  const isAccepted = !!answer && !isRefusal(answer.data) && (!accid || !answer.accid || answer.accid === accid);
  // If the answer is lost, the stop counts as successful if the robot has fallen since. A robot that was already
  // limp may be getting up.
  const isStopped = isAccepted || (hasFallen && isLimp(robotNow()));
  if (isStopped) {
    useStops.setState(({ done }) => ({ done: done + 1, isReportDue: true }));
    void untilReported().then(() => useStops.setState({ isReportDue: false }));
  } else {
    useActivity.getState().hold?.endIfPreparing();
  }
  answered();

  if (number <= told) return;
  if (!isStopped) {
    // A limp robot may still get up for one of its orders. This brings back its stop slider.
    allowLateOrders();
    return toastApi.error(i18n.t("common.components.emergencyStopSlider.stopFailed"), aboutStop);
  }
  told = sent;
  toastApi.success(i18n.t("common.components.emergencyStopSlider.stopSuccess"), aboutStop);
  useStops.setState({ isDialogOpen: true });
}
