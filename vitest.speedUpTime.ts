import { afterAll, vi } from "vitest";

/**
 * How much time passes for the app and the robot in each real millisecond. If this were more, a busy machine would
 * deliver their messages too late.
 */
const TICK_MS = 20;

/**
 * Makes time run about twenty times as fast in a whole test file, for the app and for the simulated robot and cloud.
 */
export function speedUpTime() {
  const { setTimeout: setRealTimeout } = globalThis;
  vi.useFakeTimers({
    toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "Date", "performance"],
  });
  let isOver = false;
  void (async () => {
    while (!isOver) {
      await new Promise((resolve) => setRealTimeout(resolve, 1));
      await vi.advanceTimersByTimeAsync(TICK_MS);
    }
    vi.useRealTimers();
  })();
  afterAll(() => void (isOver = true));

  // Vitest's own `waitFor` would also move the clock.
  vi.waitFor = async (check, options) => {
    const { timeout = 30_000 } = typeof options === "number" ? { timeout: options } : (options ?? {});
    for (const end = performance.now() + timeout; ; await new Promise((resolve) => setTimeout(resolve, TICK_MS))) {
      try {
        return await check();
      } catch (error) {
        if (performance.now() > end) throw error;
      }
    }
  };
}
