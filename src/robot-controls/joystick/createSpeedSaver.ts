import { toastApi } from "@/core/overlays/toastApi";
import { robotApi, succeeded } from "@/robot-link";
import { i18n } from "@/texts";

import { JOYSTICK_SPEED_PARAM_KEY, type SpeedSettings, toParamValue } from "./speedSettings";

const PAUSE = 500;
/** The user may still be choosing. */
const belowPanel = { containerStyle: { top: "29%" } } as const;

/** Writes to the robot once the user has paused, and tells how it went, also when the joystick is gone by then. */
export function createSpeedSaver(onSaving: (isSaving: boolean) => void) {
  let pending: SpeedSettings | undefined;
  let timer: ReturnType<typeof setTimeout>;

  async function flush() {
    clearTimeout(timer);
    if (!pending) return;
    const value = toParamValue(pending);
    pending = undefined;
    const failed = "common.components.virtualJoystick.speedSettingsSaveFailed";
    if (await succeeded(robotApi.requestSaveParamFile(JOYSTICK_SPEED_PARAM_KEY, value), { failed })) {
      toastApi.success(i18n.t("common.components.virtualJoystick.speedSettingsSaved"), belowPanel);
    }
    if (!pending) onSaving(false);
  }
  return {
    save(settings: SpeedSettings) {
      pending = settings;
      onSaving(true);
      clearTimeout(timer);
      timer = setTimeout(flush, PAUSE);
    },
    /** At once. */
    flush: () => void flush(),
  };
}
