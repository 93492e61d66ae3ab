import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isInUse, useHand } from "@/robot-controls/hand/useHand";
import { untilStopsAreAnswered, useStops } from "@/robot-controls/stop/stops";
import { isLimp, robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { changePosture } from "./changePosture";
import type { Step } from "./guides";

/**
 * The button of a step. When the step is done, the guide continues, unless the user has left it. Only after a failure
 * can the button be pressed again.
 */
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
      // The next step needs a robot that stands or sits. If the robot was stopped, or is doing something else by now,
      // the user has to repeat this step.
      await step(untilStopsAreAnswered());
      const isFallen = move.posture !== "damped" && isLimp(robotNow()) && !isLimp(before);
      if (useStops.getState().done > done || isInUse(useHand.getState()) || isFallen) return setPhase("ready");
    } else {
      setPhase("done");
      if (completed) {
        toastApi.success(t(completed), { duration: 1_000 });
        await step(pause(2_000));
      }
    }
    goOn();
  });
  // `movesRobot` ignores early presses: a second tap on the previous button must not skip a step that is done by hand.
  return { onPress: () => pressing.run(), disabled: phase !== "ready", isBusy: phase === "moving", movesRobot: true };
}
