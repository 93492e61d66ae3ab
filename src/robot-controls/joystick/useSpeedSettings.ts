import { useEffect, useEffectEvent, useRef, useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { reasonOf, robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { createSpeedSaver } from "./createSpeedSaver";
import { defaultSpeedSettings, JOYSTICK_SPEED_PARAM_KEY, parseParamValue, type SpeedSettings } from "./speedSettings";

/** The joystick's speeds. The robot keeps them, and another screen may have changed them: each opening reads them. */
export function useSpeedSettings(isShown: boolean) {
  const { t } = useTranslation();
  const [settings, setSettings] = useState(defaultSpeedSettings);
  /** Two changes may come before the first is drawn. */
  const latest = useRef(settings);
  const [saving, setSaving] = useState(false);
  const [saver] = useState(() => createSpeedSaver(setSaving));
  useEffect(() => saver.flush, [saver]);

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
      if (data.result === "success") show(parseParamValue(data.value));
      else toastApi.error(reasonOf(data) ?? loadFailed);
    } catch {
      toastApi.error(loadFailed);
    }
  });
  const loadAnew = useEffectEvent(() => {
    // What the user has chosen is still on its way to the robot.
    if (!saving) load.run();
  });
  const { stop } = load;
  useEffect(() => {
    if (!isShown) return;
    loadAnew();
    return stop;
  }, [isShown, stop]);

  function change(part: Partial<SpeedSettings>) {
    // A reply that is still on its way must not beat the user's choice.
    load.stop();
    show({ ...latest.current, ...part });
    saver.save(latest.current);
  }
  return {
    settings,
    loading: load.isRunning,
    saving,
    setSpeedMode: (speedMode: SpeedSettings["speedMode"]) => change({ speedMode }),
    setGearLevel: (gearLevel: SpeedSettings["gearLevel"]) => change({ gearLevel }),
    setFixedSpeed: (fixedSpeed: number) => change({ fixedSpeed }),
  };
}

export type SpeedControl = ReturnType<typeof useSpeedSettings>;
