import { create } from "zustand";

import { pause } from "./flow";
import { until } from "./until";

/** Whether a finger is on the knob of a slider that may stop the robot. */
export const useSliding = create(() => ({ isHeld: false }));

const LONGEST_WAIT_MS = 2_000;

/**
 * Call this before synchronous work that takes long, since it would delay a stop. First lets the app handle a touch that
 * is already waiting. Then waits until the slider is released, but for two seconds at most.
 */
export async function untilSliderReleased() {
  await pause(0);
  await until(useSliding, ({ isHeld }) => !isHeld, LONGEST_WAIT_MS);
}
