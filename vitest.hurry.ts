import { afterAll, vi } from "vitest";

/** So much time of app and robot passes in each real millisecond: a busy machine still delivers in time what they say. */
const TICK_MS = 20;

/** For a whole test file: time runs about twenty times as fast, for the app and for what is simulated. */
export function hurry() {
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

  // Vitest's own one moves the clock, too.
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
