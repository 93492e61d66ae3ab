import { pause } from "../simulator/pause";

export const finger = (id: number, x: number, y: number) => ({ id, x, y });

/** Calls `move` again and again for `ms` milliseconds. `at` is the time since the first call, in milliseconds. */
export async function moveFor(ms: number, move: (at: number) => Promise<unknown>) {
  const start = performance.now();
  for (let at = 0; at < ms; at = performance.now() - start) {
    await move(at);
    await pause(12);
  }
}
