import { expect, type Locator, type Page } from "@playwright/test";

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

test("the robot receives speech while the button is held, and uses its own microphone again afterwards", async ({
  page,
  robot,
}) => {
  await page.goto("/home");
  await holdToTalk(page);
  expect(robot.panel.microphone.isOn).toBe(false);
  // The thumb moves away from the button.
  await page.mouse.move(600, 300);
  await page.waitForTimeout(1_500);
  await page.mouse.up();
  await toast(page, "Voice conversation ended");
  await expect.poll(() => robot.panel.microphone.isOn).toBe(true);
  const seconds = (robot.panel.recordings[0]!.length - 44) / 32_000;
  expect(seconds).toBeGreaterThan(1);
});

test("the recording ends when something covers the button, the user leaves the app, or the robot's voice is switched off", async ({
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

test("dragging the button does not press it; its new place is kept when the window's size changes", async ({
  page,
}) => {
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
  // The button must not cover the stop slider.
  await drag(900, -900);
  expect((await place()).right).toBe(16);
  expect((await entry(page).boundingBox())!.y).toBeGreaterThan(67);
  await expect(big(page)).toBeHidden();

  await drag(-5, 5);
  await expect(big(page)).toBeVisible();
  await page.getByRole("button", { name: "Close" }).click();

  // At the left edge, there is no space for the sound bars, but the button stays under the finger.
  await drag(-1_300, 0);
  await entry(page).click();
  const before = await big(page).boundingBox();
  await hold(page);
  expect(await big(page).boundingBox()).toEqual(before);
  await page.mouse.up();
});

/** The centre and the radius of a round button, or of the right end of a button with round ends. */
async function roundEnd(button: Locator) {
  const { x, y, width, height } = (await button.boundingBox())!;
  return { x: x + width - height / 2, y: y + height / 2, radius: height / 2 };
}

test("the talk button is in line with the console's buttons and covers none of them", async ({ page }) => {
  await page.goto("/(console)");
  const run = await roundEnd(page.getByRole("button", { name: "Try on Robot" }));
  expect((await roundEnd(entry(page))).y).toBe(run.y);
  await entry(page).click();
  const opened = await roundEnd(big(page));
  expect(Math.hypot(opened.x - run.x, opened.y - run.y)).toBeGreaterThan(opened.radius + run.radius);
});

test("if the robot's panel refuses, the message says that voice input could not start", async ({ page, robot }) => {
  await page.goto("/home");
  robot.panel.answer("POST /api/audio-input/mic", { status: 500 });
  await entry(page).click();
  await expect(big(page)).not.toHaveCSS("pointer-events", "none");
  await big(page).hover();
  await page.mouse.down();
  await toast(page, "Failed to start voice input");
  await page.waitForTimeout(1_500);
  await toast(page, "Failed to start voice input");
  await page.mouse.up();
});
