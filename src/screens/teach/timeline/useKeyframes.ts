import { useState } from "react";
import { type SharedValue, withTiming } from "react-native-reanimated";
import { createStore, useStore } from "zustand";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isTaughtElsewhere } from "@/robot-controls/mayEndTeaching";
import { isSuccess, onLimp, robotApi, robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { LONGEST, keyframeErrorAt, timeListOf } from "./keyframes";

type Recording = {
  /** In whole seconds. The first one is the natural stance at the start. */
  keyframes: number[];
  /** The robot has not confirmed the latest keyframe yet. */
  isRecording: boolean;
  /** The track is moving to the next second. */
  isMovingOn: boolean;
  /** The app is waiting for the user or the robot to confirm the end of the recording. */
  isFinishing: boolean;
};
const begun = { isRecording: false, isMovingOn: false, isFinishing: false };

const MOVING_ON_MS = 300;
const ASKING_MS = 5_000;

type Handlers = {
  onFinish: (times: string[]) => Promise<void>;
  /** Called if the link was lost before the robot answered: the robot may have recorded a pose without a time. */
  onMismatch: () => void;
  /** Called if the robot has refused, or if another tablet is teaching it by now. */
  onRefused: () => void;
};

/** Records the robot's pose at the time under the mark. At the end, `onFinish` gets all times. */
export function useKeyframes(
  time: SharedValue<number>,
  { onFinish, onMismatch, onRefused }: Handlers,
  recorded: number[] = [0],
) {
  const { t } = useTranslation();
  const [store] = useState(() => createStore<Recording>(() => ({ ...begun, keyframes: recorded })));
  const { keyframes, isRecording, isFinishing } = useStore(store);

  const recording = useFlow(async (step) => {
    const { keyframes } = store.getState();
    const error = keyframeErrorAt(time.get(), keyframes);
    if (error) return toastApi.error(t(`manualTeach.toast.${error}`));
    const second = Math.round(time.get());
    time.set(second);
    // When the link is back, only the robot's first report shows whether it is still in teaching mode.
    if (!robotNow().hasReported) return toastApi.error(t("manualTeach.toast.frameFailed"));
    store.setState({ isRecording: true });
    step.atEnd(() => store.setState({ isRecording: false, isMovingOn: false }));
    // A robot without power does not close the link. The app only notices it by requests that stay unanswered.
    const asking = setInterval(() => robotApi.requestGetRobotStatus().catch(() => {}), ASKING_MS);
    step.atEnd(() => clearInterval(asking));
    // Without a timeout: if the robot recorded the pose later, that pose would get the time of the next keyframe.
    const answer = robotApi.boundTo(step).requestRecordKeyframe();
    // If the robot is stopped meanwhile, the recording is lost, and the answer may never come.
    const stop = new Promise<never>((_, reject) => step.atEnd(onLimp(reject)));
    const reply = await step(Promise.race([answer, stop]).catch(() => undefined));
    if (!reply) return onMismatch();
    if (!isSuccess(reply.data)) {
      toastApi.error(t("manualTeach.toast.frameFailed"));
      return onRefused();
    }
    toastApi.success(t("manualTeach.toast.frameSuccess"));
    store.setState({ keyframes: [...keyframes, second], isRecording: false, isMovingOn: true });
    time.set(withTiming(Math.min(second + 1, LONGEST), { duration: MOVING_ON_MS }));
    await step(pause(MOVING_ON_MS));
  });

  const finishing = useFlow(async (step) => {
    if (isTaughtElsewhere()) return onRefused();
    const { keyframes, isRecording } = store.getState();
    store.setState({ isFinishing: true });
    step.atEnd(() => store.setState({ isFinishing: false }));
    if (isRecording) {
      await step(until(store, (now) => !now.isRecording));
      // The keyframe was not recorded, and the user may want to try again.
      if (store.getState().keyframes === keyframes) return;
    }
    const all = store.getState().keyframes;
    if (all.length < 2) return toastApi.error(t("manualTeach.toast.minFrame"));
    await step(onFinish(timeListOf(all)));
  });

  /** A second press may come before the button is disabled. The robot would then record a pose without a time. */
  function record() {
    const { isRecording, isMovingOn, isFinishing } = store.getState();
    if (isRecording || isMovingOn || isFinishing) return;
    if (isTaughtElsewhere()) onRefused();
    else recording.run();
  }
  return { keyframes, isRecording, isFinishing, record, finish: finishing.run };
}
