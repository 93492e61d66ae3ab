import { expect, type Page } from "@playwright/test";

import { toast } from "./steps";
import { test } from "./test";

const entry = (page: Page) => page.getByRole("button", { name: "Voice Conversation Shortcut" });
const big = (page: Page) => page.getByRole("button", { name: "Hold to talk" });

async function hold(page: Page) {
  await expect(big(page)).not.toHaveCSS("pointer-events", "none");
  const { x, y } = (await big(page).boundingBox())!;
  await page.mouse.move(x + 50, y + 50);
  await page.mouse.down();
  await expect(page.getByText("Release to end")).toBeVisible();
}
async function holdToTalk(page: Page) {
  await entry(page).click();
  await hold(page);
}

test("the robot hears what is said while the button is held, and hears by itself again afterwards", async ({
  page,
  robot,
}) => {
  await page.goto("/home");
  await holdToTalk(page);
  expect(robot.panel.microphone.isOn).toBe(false);
  // A thumb wanders.
  await page.mouse.move(600, 300);
  await page.waitForTimeout(1_500);
  await page.mouse.up();
  await toast(page, "Voice conversation ended");
  expect(robot.panel.microphone.isOn).toBe(true);
  const seconds = (robot.panel.recordings[0]!.length - 44) / 32_000;
  expect(seconds).toBeGreaterThan(1);
});

test("nobody is recorded once something covers the button, the app is left, or the robot no longer talks", async ({
  page,
  robot,
}) => {
  await page.goto("/home");
  const isOver = async () => {
    await expect.poll(() => robot.panel.microphone.isOn).toBe(true);
    await expect(page.getByText("Release to end")).toBeHidden();
    await page.mouse.up();
  };
  await holdToTalk(page);
  robot.fault({ display_level: "ERROR", active_faults: [{ fault_id: "F1", name: "Left knee hot" }] });
  await isOver();
  await page.getByRole("alertdialog").getByRole("button", { name: "Close" }).last().click();

  await hold(page);
  await page.evaluate(() => window.dispatchEvent(new Event("blur")));
  await isOver();

  await hold(page);
  robot.change({ voice_enabled: false });
  await isOver();
  await expect(big(page)).toBeHidden();
  await expect(entry(page)).toBeHidden();
});

test("a drag moves the button and presses nothing; its new place outlasts the window's size", async ({ page }) => {
  await page.goto("/home");
  const place = async () => {
    const { x, y } = (await entry(page).boundingBox())!;
    return { right: page.viewportSize()!.width - x - 64, bottom: page.viewportSize()!.height - y - 64 };
  };
  const drag = async (dx: number, dy: number) => {
    const { x, y } = (await entry(page).boundingBox())!;
    await page.mouse.move(x + 20, y + 20);
    await page.mouse.down();
    await page.mouse.move(x + 20 + dx, y + 20 + dy, { steps: 5 });
    await page.mouse.up();
  };
  await expect(entry(page)).not.toHaveCSS("pointer-events", "none");
  expect(await place()).toEqual({ right: 48, bottom: 48 });
  await drag(-300, -200);
  expect(await place()).toEqual({ right: 348, bottom: 248 });
  await page.setViewportSize({ width: 1280, height: 760 });
  await expect.poll(place).toEqual({ right: 348, bottom: 248 });
  // Clear of the emergency stop.
  await drag(900, -900);
  expect((await place()).right).toBe(16);
  expect((await entry(page).boundingBox())!.y).toBeGreaterThan(67);
  await expect(big(page)).toBeHidden();

  await drag(-5, 5);
  await expect(big(page)).toBeVisible();
});
