import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { agrees, robotApi, robotNow, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { dropRoute, dropTask } from "../run/dropTask";
import { trackStopRequest, useStops } from "./stops";

const REPORT_MS = 2_000;
const isSeen = () => until(useRobotStore, ({ robot }) => robot.robotStatus === "Damped", REPORT_MS);
const isLying = () => robotNow().isConnected && robotNow().robotStatus === "Damped";

let sent = 0;
let told = 0;

/** The emergency stop. Every call sends it, and the user is told the outcome on whatever screen is open by then. */
export async function stopRobot() {
  const order = ++sent;
  const wasLying = isLying();
  const stopping = agrees(robotApi.requestDamping());
  dropTask();
  // Stops once more: the robot may have got up for the next step before its task was ended.
  robotApi.requestDamping().catch((error) => console.warn("[stop] not stopped again", error));
  dropRoute();
  const answered = trackStopRequest();
  // If the answer is lost, the stop counts as successful if the robot now reports that it lies still. A robot that
  // already lay there may be getting up.
  const isStopped = (await stopping) || (!wasLying && isLying());
  if (isStopped) {
    useStops.setState(({ done }) => ({ done: done + 1, isReportDue: true }));
    void isSeen().then(() => useStops.setState({ isReportDue: false }));
  }
  answered();

  // Another stop has succeeded since this one was sent. There is nothing new to tell, least of all a failure.
  if (order <= told) return;
  if (!isStopped) return toastApi.error(i18n.t("common.components.emergencyStopSlider.stopFailed"));
  told = sent;
  toastApi.success(i18n.t("common.components.emergencyStopSlider.stopSuccess"));
  useStops.setState({ isTold: true });
}
