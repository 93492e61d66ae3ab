import { vi } from "vitest";

/** In milliseconds: the steps in which the simulated time advances. */
export const TICK_MS = 20;

/** Advances the simulated time as fast as the app and the robot can exchange messages. */
export async function pass(ms: number) {
  for (let left = ms; left > 0; left -= TICK_MS) {
    await vi.advanceTimersByTimeAsync(TICK_MS);
    await new Promise((resolve) => setImmediate(resolve));
  }
}
