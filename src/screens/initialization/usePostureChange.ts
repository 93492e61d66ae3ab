import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { useStops } from "@/robot-controls/stop/stops";

import { changePosture, type PostureChange } from "./changePosture";

type Options = PostureChange & {
  /** Once the robot has done it, after `delay` milliseconds; never after the guide was left. */
  goOn: () => void;
  delay?: number;
};

/** The button of a step that moves the robot: it works again after a failure only. */
export function usePostureChange({ goOn, delay = 2_000, ...posture }: Options) {
  const [phase, setPhase] = useState<"ready" | "moving" | "done">("ready");
  const change = useFlow(async (step) => {
    setPhase("moving");
    const { done } = useStops.getState();
    const isDone = await step(changePosture(posture));
    setPhase(isDone ? "done" : "ready");
    if (!isDone) return;
    await step(pause(delay));
    // The next step is for a robot that stands, or sits.
    await step(until(useStops, ({ unanswered }) => unanswered === 0));
    if (useStops.getState().done > done) return setPhase("ready");
    goOn();
  });
  return { onPress: () => change.run(), disabled: phase !== "ready", isBusy: phase === "moving", setsMoving: true };
}
