import { useState } from "react";

import type { TaskGoal } from "../tasks/robotTask";
import { progressOf } from "./progress";
import { isOnItsWay } from "./routeRunStore";

type Tour = { stage: Parameters<typeof isOnItsWay>[0]; hasSetOff: boolean; passed: unknown; goals: TaskGoal[] };

/** How far the tour has come. Robots tell of the last one until they have passed something anew. */
export function useProgress({ stage, hasSetOff, passed, goals }: Tour) {
  const told = JSON.stringify(passed);
  const isStarted = isOnItsWay(stage) && !hasSetOff;
  /** What the last tour has left behind. */
  const [old, setOld] = useState("");
  if (isStarted ? old !== told : old && old !== told) setOld(isStarted ? told : "");

  const progress = progressOf(passed, goals);
  const isOld = isOnItsWay(stage) ? old === told : !progress.isFinished;
  return isOld ? progressOf([], goals) : progress;
}
