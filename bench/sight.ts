import type { Page } from "@playwright/test";

type Watching = { gaps?: [from: number, to: number][] };

/** In milliseconds: how long the slider may be missing while one screen replaces another. */
const GLIMPSE_MS = 50;

/**
 * Checks in every frame whether there is a slider or button with this name that nothing covers. The returned function
 * ends the checks. It resolves to the longest time in ms in which something moved without such a slider or button.
 * `lateMs` is how long it may take until the app knows that something has begun to move.
 */
export async function watchSlider(page: Page, slider: RegExp, lateMs: number, isMoving: () => boolean) {
  await page.evaluate((source) => {
    const name = new RegExp(source);
    const isInReach = (view: Element) => {
      const { x, y, width, height } = view.getBoundingClientRect();
      const onTop = document.elementFromPoint(x + width / 2, y + height / 2);
      return !!onTop && (view.contains(onTop) || onTop.contains(view));
    };
    const gaps: [number, number][] = [];
    let seenAt = Date.now();
    const look = () => {
      const views = [...document.querySelectorAll("[role=slider], [role=status], [role=button], button")];
      const now = Date.now();
      if (views.some((view) => name.test(`${view.ariaLabel ?? ""} ${view.textContent}`) && isInReach(view)))
        seenAt = now;
      else if (gaps.at(-1)?.[0] === seenAt) gaps.at(-1)![1] = now;
      else gaps.push([seenAt, now]);
      if ((window as Watching).gaps === gaps) requestAnimationFrame(look);
    };
    Object.assign(window, { gaps });
    look();
  }, slider.source);
  const moving: number[] = [];
  const looking = setInterval(() => isMoving() && moving.push(Date.now()), 10);
  return async () => {
    clearInterval(looking);
    const gaps = await page.evaluate(() => {
      const { gaps = [] } = window as Watching;
      Object.assign(window, { gaps: undefined });
      return gaps;
    });
    const isMovingAt = (time: number) => moving.some((moment) => Math.abs(moment - time) < 30);
    // The app notices a new movement a little late. Just before a movement ends, the slider may already be gone.
    const isMissed = (time: number) => isMovingAt(time - lateMs) && isMovingAt(time + lateMs);
    const lengths = gaps.map(([from, to]) => {
      const missed = moving.filter((time) => time > from && time < to && isMissed(time));
      return missed.length > 0 ? missed.at(-1)! - missed[0]! : 0;
    });
    const longest = Math.max(0, ...lengths);
    return longest > GLIMPSE_MS ? longest : 0;
  };
}
