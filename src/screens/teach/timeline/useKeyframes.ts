import { useState } from "react";
import { type SharedValue, withTiming } from "react-native-reanimated";
import { createStore, useStore } from "zustand";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isSuccess, onLimp, robotApi, robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { LONGEST, refusalAt, timeListOf } from "./keyframes";

type Recording = {
  /** Whole seconds; the first is the natural stance that it begins with. */
  keyframes: number[];
  /** The robot has still to answer for one. */
  isRecording: boolean;
  /** The track makes room for the next one. */
  isMovingOn: boolean;
  /** The user is asked, or the robot, whether this is the end. */
  isFinishing: boolean;
};
const begun: Recording = { keyframes: [0], isRecording: false, isMovingOn: false, isFinishing: false };

const MOVING_ON_MS = 300;
const ASKING_MS = 5_000;

type Handlers = {
  onFinish: (times: string[]) => Promise<void>;
  /** The link was lost before the robot had answered: it may hold a pose that has no time. */
  onDoubt: () => void;
  onRefused: () => void;
};

/** Records the robot's pose at the time under the mark, and hands the times over in the end. */
export function useKeyframes(time: SharedValue<number>, { onFinish, onDoubt, onRefused }: Handlers) {
  const { t } = useTranslation();
  const [store] = useState(() => createStore(() => begun));
  const { keyframes, isRecording, isFinishing } = useStore(store);

  const recording = useFlow(async (step) => {
    const { keyframes } = store.getState();
    const refusal = refusalAt(time.get(), keyframes);
    if (refusal) return toastApi.error(t(`manualTeach.toast.${refusal}`));
    const second = Math.round(time.get());
    time.set(second);
    store.setState({ isRecording: true });
    step.atEnd(() => store.setState({ isRecording: false, isMovingOn: false }));
    const wasLinked = robotNow().isConnected;
    // A robot without power closes no link: only questions that it leaves open tell.
    const asking = setInterval(() => robotApi.requestGetRobotStatus().catch(() => {}), ASKING_MS);
    step.atEnd(() => clearInterval(asking));
    // As long as it takes: a pose that the robot records after all would get the time of the next one.
    const answer = robotApi.until(step).requestRecordKeyframe();
    // One that is stopped meanwhile has lost the recording, and may never answer.
    const stop = new Promise<never>((_, reject) => step.atEnd(onLimp(reject)));
    const reply = await step(Promise.race([answer, stop]).catch(() => undefined));
    if (!reply && wasLinked) return onDoubt();
    if (!isSuccess(reply?.data)) {
      toastApi.error(t("manualTeach.toast.frameFailed"));
      return reply && onRefused();
    }
    toastApi.success(t("manualTeach.toast.frameSuccess"));
    store.setState({ keyframes: [...keyframes, second], isRecording: false, isMovingOn: true });
    time.set(withTiming(Math.min(second + 1, LONGEST), { duration: MOVING_ON_MS }));
    await step(pause(MOVING_ON_MS));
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
    const { isRecording, isMovingOn, isFinishing } = store.getState();
    if (!isRecording && !isMovingOn && !isFinishing) recording.run();
  }
  return { keyframes, isRecording, isFinishing, record, finish: finishing.run };
}
