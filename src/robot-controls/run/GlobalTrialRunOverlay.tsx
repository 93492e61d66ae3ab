import { useHand } from "../hand/useHand";
import { RunLayer } from "./RunLayer";
import { exitRun } from "./runs";
import { useCovering } from "./useCovering";

/** Covers every run on the robot. An exit ends the one that was going on when it was asked for. */
export function GlobalTrialRunOverlay() {
  const isCovering = useCovering();
  const hold = useHand((state) => state.hold);
  return <RunLayer isOpen={isCovering} onExit={() => exitRun(hold)} />;
}
