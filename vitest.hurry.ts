import { afterAll, vi } from "vitest";

const TICK_MS = 10;
const now = () => performance.now();

/** For a whole test file: time runs as fast as app and robot can talk. */
export function hurry() {
  vi.useFakeTimers({
    toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "Date", "performance"],
  });
  let isOver = false;
  afterAll(() => {
    isOver = true;
    vi.useRealTimers();
  });
  void (async () => {
    while (!isOver) {
      await vi.advanceTimersByTimeAsync(TICK_MS);
      await new Promise((resolve) => setImmediate(resolve));
    }
  })();
  vi.waitFor = async (check, options) => {
    const { timeout = 30_000 } = typeof options === "number" ? { timeout: options } : (options ?? {});
    for (const end = now() + timeout; ; await new Promise((resolve) => setTimeout(resolve, TICK_MS))) {
      try {
        return await check();
      } catch (error) {
        if (now() > end) throw error;
      }
    }
  };
}
