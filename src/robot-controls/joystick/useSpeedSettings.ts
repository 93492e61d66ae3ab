import { useEffect, useRef, useState } from "react";

import { createFlow, pause, type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useWhile } from "@/core/useWhile";
import { isSuccess, reasonOf, robotApi, succeedOrToast } from "@/robot-link";
import { i18n, useTranslation } from "@/texts";

import { useHeldPads } from "./createDriver";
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

/**
 * Saves what the user has changed. The robot stores all settings together, so the others are read again right before
 * that: another tablet may have lowered the speed. If the robot does not answer, the others are taken from `known`. The
 * user is told the outcome on whatever screen is open by then, even after another change.
 */
async function save(changes: Partial<SpeedSettings>, known: SpeedSettings) {
  const reply = await robotApi.requestGetParamFile(JOYSTICK_SPEED_PARAM_KEY).catch(() => undefined);
  const stored = isSuccess(reply?.data) ? parseParamValue(reply?.data.value) : known;
  const saving = robotApi.requestSaveParamFile(JOYSTICK_SPEED_PARAM_KEY, toParamValue({ ...stored, ...changes }));
  const isSaved = await succeedOrToast(saving, { failed: "common.components.virtualJoystick.speedSettingsSaveFailed" });
  if (isSaved) toastApi.success(i18n.t("common.components.virtualJoystick.speedSettingsSaved"), belowPanel);
  return isSaved;
}

/**
 * The speed settings of the joystick. The robot stores them, and they may have been changed elsewhere, so they are read
 * whenever the remote opens.
 */
export function useSpeedSettings(isShown: boolean) {
  const { t } = useTranslation();
  const [settings, setSettings] = useState(defaultSpeedSettings);
  /** Two changes may come before the first one is rendered. */
  const latest = useRef(settings);
  /** What the user has changed, until the robot has saved it. */
  const changes = useRef<Partial<SpeedSettings>>({});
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
    // Until the robot has answered, the default speed applies: the last known speed may be outdated, and too high.
    show(defaultSpeedSettings);
    changes.current = {};
    try {
      const { data } = await step(robotApi.requestGetParamFile(JOYSTICK_SPEED_PARAM_KEY));
      // Without this wait, the robot could change its speed while the finger does not move.
      await step(until(useHeldPads, ({ isHeld }) => !isHeld));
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
    if (await step(save(changes.current, latest.current))) changes.current = {};
  }
  return {
    settings,
    loading: load.isRunning,
    saving,
    change(part: Partial<SpeedSettings>) {
      // A reply that is still on its way must not replace the user's choice.
      load.stop();
      changes.current = { ...changes.current, ...part };
      show({ ...latest.current, ...part });
      writing.run(write);
    },
  };
}

export type SpeedControl = ReturnType<typeof useSpeedSettings>;
