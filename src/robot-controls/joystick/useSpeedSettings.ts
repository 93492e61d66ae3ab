import { useEffect, useRef, useState } from "react";

import { createFlow, pause, type Step, useFlow } from "@/core/flow";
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

const PAUSE_MS = 500;
/** The toast leaves the panel visible, since the user may still be choosing. */
const belowPanel = { containerStyle: { top: "29%" } } as const;

/** Shows the outcome on whatever screen is open by then, even after another change. */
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
  /** The newest settings. The user may make a second change before the first one is rendered. */
  const latest = useRef(settings);
  const [saving, setSaving] = useState(false);
  const [writing] = useState(() => createFlow(setSaving));
  /** Ends the debounce delay, so that a pending change is saved at once. */
  const endPause = useRef(() => {});
  useEffect(() => () => endPause.current(), []);

  function show(changed: SpeedSettings) {
    latest.current = changed;
    setSettings(changed);
  }
  const load = useFlow(async (step) => {
    const loadFailed = t("common.components.virtualJoystick.speedSettingsLoadFailed");
    show(defaultSpeedSettings);
    try {
      const { data } = await step(robotApi.requestGetParamFile(JOYSTICK_SPEED_PARAM_KEY));
      if (isSuccess(data)) show(parseParamValue(data.value));
      else toastApi.error(reasonOf(data) ?? loadFailed);
    } catch {
      toastApi.error(loadFailed);
    }
  });
  // A change may still be on its way to the robot: then reading would return the old settings.
  useWhile(isShown, { run: () => saving || load.run(), stop: load.stop });

  /** Writes the settings when the user pauses or leaves. */
  async function write(step: Step) {
    await step(Promise.race([pause(PAUSE_MS), new Promise<void>((resolve) => (endPause.current = resolve))]));
    await step(save(latest.current));
  }
  return {
    settings,
    loading: load.isRunning,
    saving,
    change(part: Partial<SpeedSettings>) {
      // A reply that is still on its way must not replace the user's choice.
      load.stop();
      show({ ...latest.current, ...part });
      writing.run(write);
    },
  };
}

export type SpeedControl = ReturnType<typeof useSpeedSettings>;
