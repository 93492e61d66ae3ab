import type { ReactNode } from "react";
import { create } from "zustand";

import { useMoving } from "@/robot-link/linkEnd";

import type { SlideSize } from "./SlideToConfirm";

export type StopInSight = {
  size: SlideSize;
  /** On its knob. */
  mark: ReactNode;
  onConfirm: () => void;
  /** In the window; known while a dialog lies over it. */
  place?: { left: number; top: number };
};

type Sight = {
  /** On the screen in front. */
  stops: Record<string, StopInSight>;
  /** So many movements are under way. */
  movements: number;
  /** So many of them have no end of their own. */
  endless: number;
  /** Other buttons that stop the robot, above everything else. */
  onTop: Record<string, ReactNode>;
};

export const useStopsInSight = create<Sight>(() => ({ stops: {}, movements: 0, endless: 0, onTop: {} }));
// A stop needs the link.
useStopsInSight.subscribe(({ movements, endless }) =>
  useMoving.setState({ isMoved: movements > 0, isBusy: movements > endless }),
);

/** Shows a stop on every screen until the returned function is called: the robot moves, wherever its user goes. */
export function needStop(isEndless = false) {
  const count = (by: 1 | -1) =>
    useStopsInSight.setState(({ movements, endless }) => ({
      movements: movements + by,
      endless: endless + (isEndless ? by : 0),
    }));
  count(1);
  return () => count(-1);
}

/** For what comes and goes: the function that it gives is told each time whether the robot moves by now. */
export function createNeed(isEndless = false) {
  let end: (() => void) | undefined;
  return (isMoving: boolean) => {
    if (isMoving) return void (end ??= needStop(isEndless));
    end?.();
    end = undefined;
  };
}
