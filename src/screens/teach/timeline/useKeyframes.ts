import { useState } from "react";
import { type SharedValue, withTiming } from "react-native-reanimated";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isSuccess, robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { LATEST_KEYFRAME, keyframeErrorAt, timeListOf } from "./keyframes";

/** Records the robot's pose at the time under the mark. At the end, `onFinish` gets all times. */
export function useKeyframes(time: SharedValue<number>, onFinish: (times: string[]) => void) {
  const { t } = useTranslation();
  /** In whole seconds. The first one is the natural stance at the start. */
  const [keyframes, setKeyframes] = useState([0]);

  const recording = useFlow(async (step) => {
    const error = keyframeErrorAt(time.get(), keyframes);
    if (error) return toastApi.error(t(`manualTeach.toast.${error}`));
    const second = Math.round(time.get());
    time.set(second);
    const reply = await step(robotApi.requestRecordKeyframe().catch(() => undefined));
    if (!isSuccess(reply?.data)) return toastApi.error(t("manualTeach.toast.frameFailed"));
    toastApi.success(t("manualTeach.toast.frameSuccess"));
    setKeyframes([...keyframes, second]);
    time.set(withTiming(Math.min(second + 1, LATEST_KEYFRAME), { duration: 300 }));
  });

  function finish() {
    if (keyframes.length < 2) toastApi.error(t("manualTeach.toast.minFrame"));
    else onFinish(timeListOf(keyframes));
  }
  return { keyframes, isRecording: recording.isRunning, record: recording.run, finish };
}
