import { create } from "zustand";

/** What its owner does when the run is ended from the overlay. */
type Run = { onStop?: () => void; onExit?: () => void };

/** A run that was just ended is still reported for a while. */
const ECHO = 4_000;
let echo: ReturnType<typeof setTimeout>;

export const useRuns = create<{ runs: Run[]; isEcho: boolean }>(() => ({ runs: [], isEcho: false }));

/** Covers the app until the returned function is called. In a flow: `step.atEnd(coverRun({ … }))`. */
export function coverRun(run: Run = {}) {
  useRuns.setState(({ runs }) => ({ runs: [...runs, run] }));
  return () => useRuns.setState(({ runs }) => ({ runs: runs.filter((other) => other !== run) }));
}

/** The run is over for the user: what the robot still reports of it is not covered. */
export function endRuns() {
  clearTimeout(echo);
  echo = setTimeout(endEcho, ECHO);
  useRuns.setState({ runs: [], isEcho: true });
}
export function endEcho() {
  clearTimeout(echo);
  useRuns.setState({ isEcho: false });
}
