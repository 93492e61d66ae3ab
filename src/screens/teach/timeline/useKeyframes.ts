import { useState } from "react";
import { type SharedValue, withTiming } from "react-native-reanimated";
import { createStore, useStore } from "zustand";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { LONGEST, refusalAt, timeListOf } from "./keyframes";

type Recording = {
  /** Whole seconds; the first is the natural stance that it begins with. */
  keyframes: number[];
  /** The robot has still to answer for one. */
  isRecording: boolean;
  /** The user is asked, or the robot, whether this is the end. */
  isFinishing: boolean;
};

/** By then, a robot that has not answered for a keyframe has failed to record it. */
const RECORDING_MS = 10_000;

/** Records the robot's pose at the time under the mark, and hands the times over in the end. */
export function useKeyframes(time: SharedValue<number>, onFinish: (times: string[]) => Promise<void>) {
  const { t } = useTranslation();
  const [store] = useState(() =>
    createStore<Recording>(() => ({ keyframes: [0], isRecording: false, isFinishing: false })),
  );
  const { keyframes, isRecording, isFinishing } = useStore(store);

  const recording = useFlow(async (step) => {
    const { keyframes } = store.getState();
    const refusal = refusalAt(time.get(), keyframes);
    if (refusal) return toastApi.error(t(`manualTeach.toast.${refusal}`));
    const second = Math.round(time.get());
    time.set(second);
    store.setState({ isRecording: true });
    step.atEnd(() => store.setState({ isRecording: false }));
    const isSaved = await step(
      robotApi
        .until(step)
        .requestRecordKeyframe(RECORDING_MS)
        .then(
          ({ data }) => data.result === "success",
          () => false,
        ),
    );
    if (!isSaved) return toastApi.error(t("manualTeach.toast.frameFailed"));
    toastApi.success(t("manualTeach.toast.frameSuccess"));
    store.setState({ keyframes: [...keyframes, second] });
    time.set(withTiming(Math.min(second + 1, LONGEST)));
  });

  const finishing = useFlow(async (step) => {
    const { keyframes, isRecording } = store.getState();
    store.setState({ isFinishing: true });
    step.atEnd(() => store.setState({ isFinishing: false }));
    if (isRecording) {
      await step(until(store, (now) => !now.isRecording));
      // It has failed: the user may want to record it again.
      if (store.getState().keyframes === keyframes) return;
    }
    const all = store.getState().keyframes;
    if (all.length < 2) return toastApi.error(t("manualTeach.toast.minFrame"));
    await step(onFinish(timeListOf(all)));
  });

  /** Another press may come before the button shows that it waits: the robot would record a pose that nobody counts. */
  function record() {
    const { isRecording, isFinishing } = store.getState();
    if (!isRecording && !isFinishing) recording.run();
  }
  return { keyframes, isRecording, isFinishing, record, finish: finishing.run };
}
