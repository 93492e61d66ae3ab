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
  /** So many movements that the app has asked for are under way. */
  movements: number;
  /** Other buttons that stop the robot, above everything else. */
  onTop: Record<string, ReactNode>;
};

export const useStopsInSight = create<Sight>(() => ({ stops: {}, movements: 0, onTop: {} }));
// A stop needs the link.
useStopsInSight.subscribe(({ movements }) => useMoving.setState({ isMoved: movements > 0 }));

/** Shows a stop on every screen until the returned function is called: the robot moves, wherever its user goes. */
export function needStop() {
  useStopsInSight.setState(({ movements }) => ({ movements: movements + 1 }));
  return () => useStopsInSight.setState(({ movements }) => ({ movements: movements - 1 }));
}

/** For what comes and goes: the function that it gives is told each time whether the robot moves by now. */
export function createNeed() {
  let end: (() => void) | undefined;
  return (isMoving: boolean) => {
    if (isMoving) return void (end ??= needStop());
    end?.();
    end = undefined;
  };
}
