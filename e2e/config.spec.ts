import { expect, type Page } from "@playwright/test";

import { press, tapTwice, toast } from "./steps";
import { test } from "./test";

const open = (page: Page, panel: string) => page.getByRole("tab", { name: panel, exact: true }).click();

test("the user sets the robot's light, camera and joints from the home screen", async ({ page, robot }) => {
  robot.change({ calibrationMs: 1_500 });
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Configuration");

  await open(page, "Light");
  const light = page.getByRole("switch");
  await light.click();
  await toast(page, "system status indicator turned off");
  expect(robot.state.led_global_enable).toBe("0");
  await expect(light).not.toBeChecked();

  await open(page, "Vision");
  const imitation = page.getByRole("switch", { name: "Action Imitation" });
  const stop = page.getByRole("slider", { name: "Slide to E-Stop" });
  await expect(imitation).not.toHaveCSS("pointer-events", "none");
  await expect(stop).toBeHidden();
  await imitation.click();
  await toast(page, "Action imitation enabled");
  await open(page, "Light");
  await expect(stop).toBeVisible();
  await press(page, "Voice");
  await open(page, "Knowledge Base");
  await press(page, "Manage");
  // The stop slider is above the drawer, but does not cover its close button.
  await press(page, "Close");
  await expect(page.getByText("Group Management")).toBeHidden();
  await open(page, "Vision");
  await expect(imitation).toBeChecked();
  await page.reload();
  await expect(stop).toBeVisible();

  // After the user has left the page, the robot still copies the people in front of it.
  await page.goBack();
  await press(page, "Me");
  await expect(stop).toBeVisible();
  await page.goBack();
  await press(page, "Configuration");

  await open(page, "Calibration");
  await press(page, "Start Calibration");
  await expect(page.getByText("Calibrating")).toBeVisible();
  await expect(stop).toBeVisible();
  await toast(page, "Calibration successful");
  await expect(page.getByText("Calibrating")).toBeHidden();

  await open(page, "Physical Controller");
  await expect(page.getByText("Disconnected")).toBeVisible();
  robot.change({ joystickconn: "ON" });
  await expect(page.getByText("Connected", { exact: true })).toBeVisible();
  for (const [row, step] of [
    ["Gyroscope Calibration", "Place the joystick horizontally"],
    ["Stick & Trigger Calibration", "Rotate the stick"],
  ] as const) {
    await press(page, row);
    await expect(page.getByText(step)).toBeVisible();
    await page.getByRole("button", { name: "Close" }).last().click();
    await expect(page.getByText(step)).toBeHidden();
  }
  await open(page, "Dexterous Hand");
  await expect(page.getByText("No data")).toBeVisible();
});

test("the second of two quick taps does not press what has appeared under the finger", async ({ page, robot }) => {
  await page.clock.install();
  await page.goto("/(config)");
  const fold = page.getByRole("button", { name: "Collapse" });
  await expect(fold).not.toHaveCSS("pointer-events", "none");
  await page.mouse.move(800, 400);
  await page.mouse.wheel(0, 450);
  await page.waitForTimeout(300);
  // With fewer voices, the page is shorter, and scrolls back by itself.
  await tapTwice(page, 1_200, (await fold.boundingBox())!.y + 12);
  await page.waitForTimeout(300);
  await expect(page.getByRole("switch", { name: "Voice Conversation Shortcut" })).toBeChecked();

  const { x, y, height } = (await page.getByRole("tab", { name: "Vision" }).boundingBox())!;
  await tapTwice(page, x + 100, y + height / 2);
  await expect(page.getByRole("tab", { selected: true })).toHaveText("Vision");

  await open(page, "Calibration");
  await press(page, "Start Calibration");
  const cancel = page.getByRole("button", { name: "Cancel" });
  await expect(cancel).not.toHaveCSS("pointer-events", "none");
  const low = (await cancel.boundingBox())!;
  await tapTwice(page, low.x + 100, low.y + low.height - 2);
  await expect(cancel).toBeHidden();
  await page.waitForTimeout(300);
  expect(robot.received.filter(({ title }) => title === "request_calibrate")).toHaveLength(1);
});
