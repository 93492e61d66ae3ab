import { useEffect, useRef, useState } from "react";

import { createFlow, pause, type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useWhile } from "@/core/useWhile";
import { isSuccess, reasonOf, robotApi, robotNow, succeedOrToast } from "@/robot-link";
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

/** The speed settings of the joystick. The robot stores them. They are read when the remote opens for the first time. */
export function useSpeedSettings(isShown: boolean) {
  const { t } = useTranslation();
  const [settings, setSettings] = useState(defaultSpeedSettings);
  /** The newest settings. The user may make a second change before the first one is rendered. */
  const latest = useRef(settings);
  /** The robot that the settings belong to. Undefined until they were read, or the user has changed them. */
  const owner = useRef<string>(undefined);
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
      if (!isSuccess(data)) return void toastApi.error(reasonOf(data) ?? loadFailed);
      owner.current = robotNow().accid;
      show(parseParamValue(data.value));
    } catch {
      toastApi.error(loadFailed);
    }
  });
  useWhile(isShown, { run: () => owner.current === robotNow().accid || load.run(), stop: load.stop });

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
      owner.current = robotNow().accid;
      show({ ...latest.current, ...part });
      writing.run(write);
    },
  };
}

export type SpeedControl = ReturnType<typeof useSpeedSettings>;
