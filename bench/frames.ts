import type { Page } from "@playwright/test";

/** Resolves to the average number of frames per second. */
export const countFrames = (page: Page, seconds: number) =>
  page.evaluate(
    (ms) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        let frames = 0;
        const count = (now: number) => {
          frames++;
          if (now - start < ms) requestAnimationFrame(count);
          else resolve((frames / (now - start)) * 1_000);
        };
        requestAnimationFrame(count);
      }),
    seconds * 1_000,
  );
