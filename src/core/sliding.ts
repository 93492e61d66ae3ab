import { create } from "zustand";

import { until } from "./until";

/** Whether a finger is on the knob of a slider that may stop the robot. */
export const useSliding = create(() => ({ isHeld: false }));

const LONGEST_WAIT_MS = 2_000;

/**
 * Synchronous work that takes long waits until the slider is released, for two seconds at most: it would delay the
 * stop.
 */
export const untilSliderReleased = () => until(useSliding, ({ isHeld }) => !isHeld, LONGEST_WAIT_MS);
