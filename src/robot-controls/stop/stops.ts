import { create } from "zustand";

import { until } from "@/core/until";

type Stops = {
  /** The robot still owes an answer to so many. Until then the app must not set it moving. */
  unanswered: number;
  /** So many have stopped the robot. */
  done: number;
  /** It has confirmed a stop, but not yet reported that it lies still. */
  isReportDue: boolean;
  /** "Robot E-Stopped" is open. */
  isTold: boolean;
};

export const useStops = create<Stops>(() => ({ unanswered: 0, done: 0, isReportDue: false, isTold: false }));

export const untilStopsAreAnswered = () => until(useStops, ({ unanswered }) => unanswered === 0);
/** Until it has reported, a robot that was just stopped seems to stand. */
export const untilStopsAreSeen = () =>
  until(useStops, ({ unanswered, isReportDue }) => unanswered === 0 && !isReportDue);

/** While the robot is asked to end what it does, as by a stop. Gives back what is called once it has answered. */
export function holdStill() {
  useStops.setState(({ unanswered }) => ({ unanswered: unanswered + 1 }));
  return () => useStops.setState(({ unanswered }) => ({ unanswered: unanswered - 1 }));
}
