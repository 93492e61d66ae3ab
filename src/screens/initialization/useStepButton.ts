import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { changePosture } from "./changePosture";
import type { GuideStepContent } from "./guides";

/**
 * The button of a step. When the step is done, the guide continues, unless the user has left the guide. The button can
 * be pressed again only if the robot has failed to move.
 */
export function useStepButton({ move, completed }: GuideStepContent, goOn: () => void) {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<"ready" | "moving" | "done">("ready");
  const pressing = useFlow(async (step) => {
    if (move) {
      setPhase("moving");
      const isDone = await step(changePosture(move));
      setPhase(isDone ? "done" : "ready");
      if (!isDone) return;
      await step(pause(move.resultMs ?? 2_000));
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
