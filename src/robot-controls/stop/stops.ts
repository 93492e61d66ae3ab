import { create } from "zustand";

import { until } from "@/core/until";

type Stops = {
  /** How many stops and exits the robot has not answered yet. Until this is 0, the app must not move the robot. */
  unanswered: number;
  /** How many stops were successful. */
  done: number;
  /** The robot has confirmed a stop, but has not yet reported that it lies still. */
  isReportDue: boolean;
  /** The dialog "Robot E-Stopped" is open. */
  isDialogOpen: boolean;
};

export const useStops = create<Stops>(() => ({ unanswered: 0, done: 0, isReportDue: false, isDialogOpen: false }));

export const untilStopsAreAnswered = () => until(useStops, ({ unanswered }) => unanswered === 0);
/** Also waits for the report of the latest stop: until then, the robot still seems to stand. */
export const untilStopsAreReported = () =>
  until(useStops, ({ unanswered, isReportDue }) => unanswered === 0 && !isReportDue);

/**
 * Counts a request that ends what the robot does, such as a stop, as unanswered. Call the returned function when the
 * robot has answered.
 */
export function countUnansweredStop() {
  useStops.setState(({ unanswered }) => ({ unanswered: unanswered + 1 }));
  return () => useStops.setState(({ unanswered }) => ({ unanswered: unanswered - 1 }));
}
