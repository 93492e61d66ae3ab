import type { ReactNode } from "react";
import { create } from "zustand";

import type { SlideSize } from "./SlideToConfirm";

export type VisibleSlider = {
  size: SlideSize;
  mark?: ReactNode;
  /** Position in the window. Known only while a dialog covers the stop slider. */
  place?: { left: number; top: number };
};

type Sight = {
  /** The stop sliders on the screen in front. */
  sliders: Record<string, VisibleSlider>;
  /** Other buttons that stop the robot, shown above everything else. */
  onTop: Record<string, ReactNode>;
};
export const useVisibleSliders = create<Sight>(() => ({ sliders: {}, onTop: {} }));
