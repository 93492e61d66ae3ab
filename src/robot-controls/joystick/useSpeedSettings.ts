import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useWhile } from "@/core/useWhile";
import { isSuccess, reasonOf, robotApi, succeedOrToast } from "@/robot-link";
import { i18n, useTranslation } from "@/texts";

import {
  defaultSpeedSettings,
  JOYSTICK_SPEED_PARAM_KEY,
  parseParamValue,
  type SpeedSettings,
  toParamValue,
} from "./speedSettings";

/** In milliseconds: the settings are saved when the user has not changed them for this long. */
const PAUSE_MS = 500;
/** The toast leaves the panel visible, since the user may still be choosing. */
const belowPanel = { containerStyle: { top: "29%" } } as const;

/** Tells the user the outcome, even if the remote was closed meanwhile. */
async function save(settings: SpeedSettings) {
  const saving = robotApi.requestSaveParamFile(JOYSTICK_SPEED_PARAM_KEY, toParamValue(settings));
  if (await succeedOrToast(saving, { failed: "common.components.virtualJoystick.speedSettingsSaveFailed" }))
    toastApi.success(i18n.t("common.components.virtualJoystick.speedSettingsSaved"), belowPanel);
}

/**
 * The speed settings of the joystick. The robot stores them. They are read whenever the remote opens: the user may have
 * chosen a lower speed in the remote of another screen.
 */
export function useSpeedSettings(isShown: boolean) {
  const { t } = useTranslation();
  const [settings, setSettings] = useState(defaultSpeedSettings);

  const saving = useFlow(async (step, changed: SpeedSettings) => {
    let isSent = false;
    // If the user leaves during the pause, the change is saved at once.
    step.atEnd((ending) => ending === "stopped" && !isSent && void save(changed));
    await step(pause(PAUSE_MS));
    isSent = true;
    await step(save(changed));
  });

  const loading = useFlow(async (step) => {
    const loadFailed = t("common.components.virtualJoystick.speedSettingsLoadFailed");
    setSettings(defaultSpeedSettings);
    try {
      const { data } = await step(robotApi.requestGetParamFile(JOYSTICK_SPEED_PARAM_KEY));
      if (isSuccess(data)) setSettings(parseParamValue(data.value));
      else toastApi.error(reasonOf(data) ?? loadFailed);
    } catch {
      toastApi.error(loadFailed);
    }
  });
  // A change may still be on its way to the robot: then reading would return the old settings.
  useWhile(isShown, { run: () => saving.isRunning || loading.run(), stop: loading.stop });

  return {
    settings,
    loading: loading.isRunning,
    saving: saving.isRunning,
    change(part: Partial<SpeedSettings>) {
      // A reply that is still on its way must not replace the user's choice.
      loading.stop();
      const changed = { ...settings, ...part };
      setSettings(changed);
      saving.run(changed);
    },
  };
}

export type SpeedControl = ReturnType<typeof useSpeedSettings>;
