import { expect, type Page } from "@playwright/test";

export const press = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: typeof name === "string" }).click();

/** Waits for a short notice with this text. After a long job, it needs a longer `timeout`. */
export const toast = (page: Page, text: string, timeout?: number) =>
  expect(page.getByRole("status").getByText(text)).toBeVisible({ timeout });

/**
 * Stops the app's clock, which has to be installed first. A test can then press something at an exact time, even on a
 * busy machine.
 */
export const stopClock = async (page: Page) => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));

/** Taps a second time after 180 ms of the app's clock, which has to be installed first. */
export async function tapTwice(page: Page, x: number, y: number) {
  await stopClock(page);
  await page.mouse.click(x, y);
  await page.clock.runFor(180);
  await page.mouse.click(x, y);
  await page.clock.resume();
}
