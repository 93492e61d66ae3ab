import { toastApi } from "@/core/overlays/toastApi";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import { isDone } from "./isDone";

let unanswered = 0;
/** Whether the robot still owes an answer to an emergency stop. Until then the app must not set it moving itself. */
export const isStopping = () => unanswered > 0;

/** The emergency stop. It goes out at every call, and each outcome is told, wherever the user is by then. */
export async function stopRobot() {
  unanswered++;
  const isStopped = await isDone(robotApi.requestDamping());
  unanswered--;
  if (isStopped) toastApi.success(i18n.t("common.components.emergencyStopSlider.stopSuccess"));
  else toastApi.error(i18n.t("common.components.emergencyStopSlider.stopFailed"));
  return isStopped;
}
