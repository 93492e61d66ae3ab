import type { ReactNode } from "react";
import { create } from "zustand";

import type { SlideSize } from "./SlideToConfirm";

export type StopInSight = {
  size: SlideSize;
  mark?: ReactNode;
  /** In the window; known while a dialog lies over it. */
  place?: { left: number; top: number };
};

type Sight = {
  /** Emergency stops on the screen in front. */
  stops: Record<string, StopInSight>;
  /** Other buttons that stop the robot, above everything else. */
  onTop: Record<string, ReactNode>;
};
export const useStopsInSight = create<Sight>(() => ({ stops: {}, onTop: {} }));
