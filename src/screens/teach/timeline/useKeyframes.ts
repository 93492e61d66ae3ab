import { useState } from "react";
import { type SharedValue, withTiming } from "react-native-reanimated";
import { createStore, useStore } from "zustand";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isSuccess, robotApi, robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { LONGEST, keyframeErrorAt, timeListOf } from "./keyframes";

type Recording = {
  /** In whole seconds. The first one is the natural stance at the start. */
  keyframes: number[];
  /** The robot has not confirmed the latest keyframe yet. */
  isRecording: boolean;
};

/** In milliseconds. A robot that does not record a pose in this time is out of reach, or was stopped. */
const RECORDING_MS = 10_000;

/** Records the robot's pose at the time under the mark. At the end, `onFinish` gets all times. */
export function useKeyframes(time: SharedValue<number>, onFinish: (times: string[]) => void, recorded = [0]) {
  const { t } = useTranslation();
  const [store] = useState(() => createStore<Recording>(() => ({ keyframes: recorded, isRecording: false })));
  const { keyframes, isRecording } = useStore(store);

  const recording = useFlow(async (step) => {
    const { keyframes } = store.getState();
    const error = keyframeErrorAt(time.get(), keyframes);
    if (error) return toastApi.error(t(`manualTeach.toast.${error}`));
    const second = Math.round(time.get());
    time.set(second);
    store.setState({ isRecording: true });
    step.atEnd(() => store.setState({ isRecording: false }));
    const isSent = robotNow().isConnected;
    const request = robotApi.boundTo(step).requestRecordKeyframe(RECORDING_MS);
    const reply = await step(request.catch(() => undefined));
    if (!isSuccess(reply?.data)) {
      // Without an answer, the robot may have recorded a pose that has no time here. It would then play all later poses
      // at other times than shown.
      const hint = { description: t("manualTeach.toast.frameUnanswered"), duration: 10_000 };
      return toastApi.error(t("manualTeach.toast.frameFailed"), isSent && !reply ? hint : {});
    }
    toastApi.success(t("manualTeach.toast.frameSuccess"));
    store.setState({ keyframes: [...keyframes, second] });
    time.set(withTiming(Math.min(second + 1, LONGEST), { duration: 300 }));
  });

  const finishing = useFlow(async (step) => {
    // Otherwise, the robot would have recorded a pose whose time is missing in the list.
    await step(until(store, (now) => !now.isRecording));
    const { keyframes } = store.getState();
    if (keyframes.length < 2) toastApi.error(t("manualTeach.toast.minFrame"));
    else onFinish(timeListOf(keyframes));
  });

  /** A second press may come before the button is disabled. */
  const record = () => void (store.getState().isRecording || recording.run());
  return { keyframes, isRecording, record, finish: finishing.run };
}
