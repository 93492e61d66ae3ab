import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isSuccess, robotApi } from "@/robot-link";
import { i18n } from "@/texts";

const POLL_MS = 1_000;
const TIME_LIMIT_MS = 80_000;

/**
 * Makes the robot search for a gamepad. The search cannot be cancelled, so the user is told its outcome on whatever
 * screen is open by then.
 */
export async function pairGamepad() {
  try {
    let { data } = await robotApi.requestJoystickPairingStart();
    const start = performance.now();
    for (;;) {
      console.log("[joystick]", data);
      const { result = "", notify_pairing_result: notifyResult = "" } = data;
      const isFound = notifyResult === "pairing_success";
      if (!isSuccess(data) || (notifyResult !== "pairing" && !isFound)) {
        const reason = { result, notifyResult };
        return toastApi.error(i18n.t("common.components.joystickStatusBar.pairingRequestFailed", reason));
      }
      if (isFound) return toastApi.success(i18n.t("common.components.joystickStatusBar.pairingSuccess"));
      if (performance.now() - start >= TIME_LIMIT_MS) break;
      await pause(POLL_MS);
      ({ data } = await robotApi.requestJoystickPairingStatus());
    }
  } catch (error) {
    console.warn("[joystick]", error);
  }
  toastApi.error(i18n.t("common.components.joystickStatusBar.pairingTimeout"));
}
