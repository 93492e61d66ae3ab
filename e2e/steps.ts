import { expect, type Page } from "@playwright/test";

export const press = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: typeof name === "string" }).click();

/** The app says so in a short notice, perhaps after a long job. */
export const toast = (page: Page, text: string, timeout?: number) =>
  expect(page.getByRole("status").getByText(text)).toBeVisible({ timeout });

/** The app's clock, once installed, stands still from now on: a busy machine does not make the next presses slower. */
export const stopClock = async (page: Page) => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));

/** The second tap comes 180 ms later by that clock. */
export async function tapTwice(page: Page, x: number, y: number) {
  await stopClock(page);
  await page.mouse.click(x, y);
  await page.clock.runFor(180);
  await page.mouse.click(x, y);
  await page.clock.resume();
}
