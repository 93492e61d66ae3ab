import { create } from "zustand";

import { until } from "./until";

/** Whether a finger holds a knob that may stop the robot. */
export const useSliding = create(() => ({ isHeld: false }));

const PATIENCE_MS = 2_000;

/** Work that takes long in one piece begins only then: it would hold up the stop. */
export const untilLetGo = () => until(useSliding, ({ isHeld }) => !isHeld, PATIENCE_MS);
