import { toastApi } from "@/core/overlays/toastApi";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import { isDone } from "./isDone";

/** The emergency stop. It goes out at every call, and each outcome is told, wherever the user is by then. */
export async function stopRobot() {
  const isStopped = await isDone(robotApi.requestDamping());
  if (isStopped) toastApi.success(i18n.t("common.components.emergencyStopSlider.stopSuccess"));
  else toastApi.error(i18n.t("common.components.emergencyStopSlider.stopFailed"));
  return isStopped;
}
