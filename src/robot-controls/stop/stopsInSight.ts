import type { ReactNode } from "react";
import { create } from "zustand";

import type { SlideSize } from "./SlideToConfirm";

export type StopInSight = {
  size: SlideSize;
  mark?: ReactNode;
  /** Position in the window. Known only while a dialog covers the stop. */
  place?: { left: number; top: number };
};

type Sight = {
  /** The emergency stops on the screen in front. */
  stops: Record<string, StopInSight>;
  /** Other buttons that stop the robot, shown above everything else. */
  onTop: Record<string, ReactNode>;
};
export const useStopsInSight = create<Sight>(() => ({ stops: {}, onTop: {} }));
