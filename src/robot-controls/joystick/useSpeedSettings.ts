import { useEffect, useRef, useState } from "react";

import { createFlow, pause, type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useWhile } from "@/core/useWhile";
import { isSuccess, reasonOf, robotApi, succeeded } from "@/robot-link";
import { i18n, useTranslation } from "@/texts";

import {
  defaultSpeedSettings,
  JOYSTICK_SPEED_PARAM_KEY,
  parseParamValue,
  type SpeedSettings,
  toParamValue,
} from "./speedSettings";

const PAUSE_MS = 500;
/** The user may still be choosing. */
const belowPanel = { containerStyle: { top: "29%" } } as const;

/** How it went is told wherever the user is by then, also when he has chosen anew. */
async function save(settings: SpeedSettings) {
  const saved = robotApi.requestSaveParamFile(JOYSTICK_SPEED_PARAM_KEY, toParamValue(settings));
  if (await succeeded(saved, { failed: "common.components.virtualJoystick.speedSettingsSaveFailed" }))
    toastApi.success(i18n.t("common.components.virtualJoystick.speedSettingsSaved"), belowPanel);
}

/** The joystick's speeds. The robot keeps them, and another screen may have changed them: each opening reads them. */
export function useSpeedSettings(isShown: boolean) {
  const { t } = useTranslation();
  const [settings, setSettings] = useState(defaultSpeedSettings);
  /** Two changes may come before the first is drawn. */
  const latest = useRef(settings);
  const [saving, setSaving] = useState(false);
  const [writing] = useState(() => createFlow(setSaving));
  /** Ends the pause before a write. */
  const hurry = useRef(() => {});
  useEffect(() => () => hurry.current(), []);

  function show(changed: SpeedSettings) {
    latest.current = changed;
    setSettings(changed);
  }
  const load = useFlow(async (step) => {
    const loadFailed = t("common.components.virtualJoystick.speedSettingsLoadFailed");
    // What was known may be too fast by now.
    show(defaultSpeedSettings);
    try {
      const { data } = await step(robotApi.requestGetParamFile(JOYSTICK_SPEED_PARAM_KEY));
      if (isSuccess(data)) show(parseParamValue(data.value));
      else toastApi.error(reasonOf(data) ?? loadFailed);
    } catch {
      toastApi.error(loadFailed);
    }
  });
  // What the user has chosen may still be on its way to the robot.
  useWhile(isShown, { run: () => saving || load.run(), stop: load.stop });

  /** Once the user has paused, or is gone. */
  async function write(step: Step) {
    await step(Promise.race([pause(PAUSE_MS), new Promise<void>((resolve) => (hurry.current = resolve))]));
    await step(save(latest.current));
  }
  return {
    settings,
    loading: load.isRunning,
    saving,
    change(part: Partial<SpeedSettings>) {
      // A reply that is still on its way must not beat the user's choice.
      load.stop();
      show({ ...latest.current, ...part });
      writing.run(write);
    },
  };
}

export type SpeedControl = ReturnType<typeof useSpeedSettings>;
