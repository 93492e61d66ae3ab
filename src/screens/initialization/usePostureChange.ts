import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Reply } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

type PostureChange = {
  send: () => Promise<Reply>;
  done: TextKey;
  failed: TextKey;
  /** Once the robot has done it, after `delay` milliseconds; never after the guide was left. */
  goOn: () => void;
  delay?: number;
};

/** The button of a step that moves the robot: it works again after a failure only. */
export function usePostureChange({ send, done, failed, goOn, delay = 2_000 }: PostureChange) {
  const [phase, setPhase] = useState<"ready" | "moving" | "done">("ready");
  const change = useFlow(async (step) => {
    setPhase("moving");
    const isDone = await step(tellOutcome(send(), done, failed));
    setPhase(isDone ? "done" : "ready");
    if (!isDone) return;
    await step(pause(delay));
    goOn();
  });
  return { setsMoving: true, onPress: () => change.run(), disabled: phase !== "ready", isBusy: phase === "moving" };
}

/** Outside the flow: the robot moves on when the guide is left, so its outcome is told wherever the user is. */
async function tellOutcome(reply: Promise<Reply>, done: TextKey, failed: TextKey) {
  const isDone = await reply.then(
    ({ data }) => data?.result === "success",
    () => false,
  );
  if (isDone) toastApi.success(i18n.t(done), { duration: 1_000 });
  else toastApi.error(i18n.t(failed), { duration: 1_000 });
  return isDone;
}
