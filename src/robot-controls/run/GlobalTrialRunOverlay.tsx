import { RunLayer } from "./RunLayer";
import { endRuns, useRuns } from "./runs";
import { useCovering } from "./useCovering";

/** Covers every run on the robot. An exit ends those that were going on when it was asked for. */
export function GlobalTrialRunOverlay() {
  const isCovering = useCovering();
  const runs = useRuns((state) => state.runs);
  return <RunLayer isOpen={isCovering} onExit={() => endRuns("onExit", runs)} />;
}
