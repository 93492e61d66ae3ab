import type { Locator, Page } from "@playwright/test";

import { pause } from "../simulator/pause";

/** A finger on the screen. Each finger has its own `id`. */
type Finger = { x: number; y: number; id: number };

/** Sends real touches, also several at once. "touchEnd" lifts the given fingers, or all of them. */
export async function touchScreen(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  return (type: "touchStart" | "touchMove" | "touchEnd" | "touchCancel", ...touchPoints: Finger[]) =>
    devTools.send("Input.dispatchTouchEvent", { type, touchPoints });
}

export type Touch = Awaited<ReturnType<typeof touchScreen>>;

/**
 * Slides a knob to the right as slowly as a person, while the `others` stay where they are. Resolves to the time at
 * which the finger was lifted.
 */
export async function slide(touch: Touch, from: Finger, distance: number, ...others: Finger[]) {
  await touch("touchStart", from, ...others);
  for (let x = from.x; x < from.x + distance; x += 20) {
    await touch("touchMove", { ...from, x }, ...others);
    await pause(15);
  }
  const end = { ...from, x: from.x + distance };
  await touch("touchMove", end, ...others);
  const lifted = performance.now();
  await touch("touchEnd", end);
  return lifted;
}

/** The topmost slider that stops the robot. */
export const stopSlider = (page: Page) => page.getByRole("slider", { name: "Slide to E-Stop" }).last();
/** The topmost slider that ends a run. */
export const exitSlider = (page: Page) => page.getByRole("slider", { name: "Slide to Exit" }).last();

/** Like `slide`, but it finds the position of the knob. */
export async function slideKnob(touch: Touch, knob: Locator, distance: number, ...others: Finger[]) {
  let place = await knob.boundingBox();
  // While a slider moves to another layer, it has no bounding box for the time of one frame.
  for (let look = 0; look < 10 && !place; look++) place = await knob.boundingBox();
  const { x, y, height } = place!;
  return slide(touch, { x: x + height / 2, y: y + height / 2, id: 1 }, distance, ...others);
}
