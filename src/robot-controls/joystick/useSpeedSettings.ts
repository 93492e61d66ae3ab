import { useEffect, useEffectEvent, useRef, useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { createSpeedSaver } from "./createSpeedSaver";
import { defaultSpeedSettings, JOYSTICK_SPEED_PARAM_KEY, parseParamValue, type SpeedSettings } from "./speedSettings";

/** The joystick's speeds, which the robot keeps. They are read when the joystick is shown, until that has worked. */
export function useSpeedSettings(isShown: boolean) {
  const { t } = useTranslation();
  const [settings, setSettings] = useState(defaultSpeedSettings);
  /** Two changes may come before the first is drawn. */
  const latest = useRef(settings);
  /** Read from the robot or chosen by the user: nothing is read any more. */
  const [isSettled, setIsSettled] = useState(false);
  const [saving, setSaving] = useState(false);
  const [saver] = useState(() => createSpeedSaver(setSaving));
  useEffect(() => saver.flush, [saver]);

  function show(changed: SpeedSettings) {
    latest.current = changed;
    setSettings(changed);
  }
  const load = useFlow(async (step) => {
    const loadFailed = t("common.components.virtualJoystick.speedSettingsLoadFailed");
    try {
      const { result, message, value } = (await step(robotApi.requestGetParamFile(JOYSTICK_SPEED_PARAM_KEY))).data;
      if (result !== "success") return toastApi.error(message || loadFailed);
      show(parseParamValue(value));
      setIsSettled(true);
    } catch {
      toastApi.error(loadFailed);
    }
  });
  const loadOnce = useEffectEvent(() => {
    if (!isSettled) load.run();
  });
  const { stop } = load;
  useEffect(() => {
    if (!isShown) return;
    loadOnce();
    return stop;
  }, [isShown, stop]);

  function change(part: Partial<SpeedSettings>) {
    // A reply that is still on its way must not beat the user's choice.
    load.stop();
    setIsSettled(true);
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
