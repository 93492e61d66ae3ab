import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useHand } from "@/robot-controls/hand/useHand";
import { untilStopsAreAnswered, useStops } from "@/robot-controls/stop/stops";
import { isLimp, robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { changePosture } from "./changePosture";
import type { Step } from "./guides";

/** Leads on once the step is done, never after the guide was left. It works again after a failure only. */
export function useStepButton({ move, completed }: Step, goOn: () => void) {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<"ready" | "moving" | "done">("ready");
  const pressing = useFlow(async (step) => {
    if (move) {
      setPhase("moving");
      const { done } = useStops.getState();
      const isDone = await step(changePosture(move));
      setPhase(isDone ? "done" : "ready");
      if (!isDone) return;
      const before = robotNow();
      await step(pause(move.delay ?? 2_000));
      // The next step is for a robot that stands, or sits: not for one that was stopped, or does something else by now.
      await step(untilStopsAreAnswered());
      const isFallen = move.posture !== "damped" && isLimp(robotNow()) && !isLimp(before);
      if (useStops.getState().done > done || useHand.getState().hold || isFallen) return setPhase("ready");
    } else {
      setPhase("done");
      if (completed) {
        toastApi.success(t(completed), { duration: 1_000 });
        await step(pause(2_000));
      }
    }
    goOn();
  });
  // Taps that were still meant for the step before must not skip what is to be done by hand now.
  return { onPress: () => pressing.run(), disabled: phase !== "ready", isBusy: phase === "moving", setsMoving: true };
}
