import { create } from "zustand";

import { pause } from "./flow";
import { until } from "./until";

/** Whether a finger is on the knob of a slider that may stop the robot. */
export const useSliderState = create(() => ({ isHeld: false }));

const LONGEST_WAIT_MS = 2_000;
/** The time for one frame. Browsers pass on touches only with the next frame. */
const FRAME_MS = 16;

/**
 * Call this before synchronous work that takes long, since such work would delay a stop. The app first handles a
 * touch that is already waiting. Then this function waits until the slider is released, but for two seconds at most.
 */
export async function untilSliderReleased() {
  await pause(FRAME_MS);
  await until(useSliderState, ({ isHeld }) => !isHeld, LONGEST_WAIT_MS);
}

/** How long work may block the app. */
const SLICE_MS = 8;

/**
 * For long work that consists of many small parts. Returns a function to call after each part. Every few milliseconds,
 * that function calls `untilSliderReleased`.
 */
export function createTouchBreaks() {
  let since = performance.now();
  return async () => {
    if (performance.now() - since < SLICE_MS) return;
    await untilSliderReleased();
    since = performance.now();
  };
}
