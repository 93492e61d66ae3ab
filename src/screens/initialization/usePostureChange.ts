import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { watchStops } from "@/robot-controls/stop/stops";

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
    const hasStopped = watchStops();
    const isDone = await step(changePosture(posture));
    setPhase(isDone ? "done" : "ready");
    if (!isDone) return;
    await step(pause(delay));
    // The next step is for a robot that stands, or sits.
    if (await step(hasStopped())) return setPhase("ready");
    goOn();
  });
  return { onPress: () => change.run(), disabled: phase !== "ready", isBusy: phase === "moving", setsMoving: true };
}
