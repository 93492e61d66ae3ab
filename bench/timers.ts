import type { Page } from "@playwright/test";

import { pause } from "../simulator/pause";

/** Makes the page remember its running timers, for `countTimers`. Call this before the page opens. */
export const watchTimers = (page: Page) => page.addInitScript(keepTimers);

/** This function runs in the page, so it cannot use anything else from this file. */
function keepTimers() {
  const live = new Set<unknown>();
  const { setTimeout, setInterval, clearTimeout } = window;
  const clear = (id?: number) => {
    live.delete(id);
    clearTimeout(id);
  };
  Object.assign(window, {
    liveTimers: live,
    clearTimeout: clear,
    clearInterval: clear,
    setInterval(...args: Parameters<typeof setInterval>) {
      const id = setInterval(...args);
      live.add(id);
      return id;
    },
    setTimeout(work: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) {
      const run = () => {
        live.delete(id);
        work(...args);
      };
      const id = setTimeout(run, ms);
      live.add(id);
      return id;
    },
  });
}

/** Resolves to the lowest number of running timers within three seconds, since short timers are no leftovers. */
export async function countTimers(page: Page) {
  let fewest = Infinity;
  for (let sample = 0; sample < 60; sample++) {
    fewest = Math.min(fewest, await page.evaluate("liveTimers.size"));
    await pause(50);
  }
  return fewest;
}
