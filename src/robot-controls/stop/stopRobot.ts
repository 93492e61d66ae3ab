import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isLinkWanted, isRefusal, robotApi, robotNow, useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";
import { i18n } from "@/texts";

import { cancelRoute, cancelTask } from "../run/cancelTask";
import { trackStopRequest, useStops } from "./stops";

/** In milliseconds: how long after its answer the robot may take to report that it lies stopped. */
const REPORT_MS = 2_000;
/** Ends early if the tablet is connected to another robot: its "Damped" would be a stop of its own. */
function untilReported() {
  const { accid } = robotNow();
  const isOver = ({ robot }: { robot: Reported }) => robot.robotStatus === "Damped" || robot.accid !== accid;
  return until(useRobotStore, isOver, REPORT_MS);
}
const isLying = () => robotNow().isConnected && robotNow().robotStatus === "Damped";

/** Sends all commands of a stop. Returns the robot's answer, or undefined if there is none. */
function sendStop() {
  const answer = robotApi.requestDamping().catch(() => undefined);
  cancelTask();
  // Stops once more: the robot may have got up for the next step before its task was ended.
  robotApi.requestDamping().catch((error) => console.warn("[stop] not stopped again", error));
  cancelRoute();
  return answer;
}

/** In milliseconds. If the link keeps failing, no user can time a slide to the moments in which it is up. */
const MAX_GAP_MS = 5_000;

/**
 * Returns whether the robot agrees to stop. If the link is lost before the answer, the stop is sent again as soon as the
 * link is back, even if the robot has not reported yet who it is. If another robot answers, the stop has failed.
 */
async function stopThroughGaps() {
  const { accid } = robotNow();
  const end = performance.now() + MAX_GAP_MS;
  for (;;) {
    const answer = await sendStop();
    if (answer) return !isRefusal(answer.data) && (!accid || !answer.accid || answer.accid === accid);
    // With the link up, the robot has not answered in time.
    if (robotNow().isConnected) return false;
    await until(useRobotStore, ({ robot }) => robot.isConnected || !isLinkWanted(robot), end - performance.now());
    if (!robotNow().isConnected) return false;
  }
}

let sent = 0;
let told = 0;

/** The emergency stop. Every call sends it, and the user is told the outcome on whatever screen is open by then. */
export async function stopRobot() {
  const order = ++sent;
  const wasLying = isLying();
  const stopping = stopThroughGaps();
  const answered = trackStopRequest();
  // If the answer is lost, the stop counts as successful if the robot now reports that it lies still. A robot that
  // already lay there may be getting up.
  const isStopped = (await stopping) || (!wasLying && isLying());
  if (isStopped) {
    useStops.setState(({ done }) => ({ done: done + 1, isReportDue: true }));
    void untilReported().then(() => useStops.setState({ isReportDue: false }));
  }
  answered();

  // Another stop has succeeded since this one was sent. There is nothing new to tell, least of all a failure.
  if (order <= told) return;
  if (!isStopped) return toastApi.error(i18n.t("common.components.emergencyStopSlider.stopFailed"));
  told = sent;
  toastApi.success(i18n.t("common.components.emergencyStopSlider.stopSuccess"));
  useStops.setState({ isDialogOpen: true });
}
