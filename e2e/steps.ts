import { expect, type Page } from "@playwright/test";

export const press = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: typeof name === "string" }).click();

/** The app says so in a short notice, perhaps after a long job. */
export const toast = (page: Page, text: string, timeout?: number) =>
  expect(page.getByRole("status").getByText(text)).toBeVisible({ timeout });

/** The app's clock, once installed, stands still from now on: a busy machine does not make the next presses slower. */
export const stopClock = async (page: Page) => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));
