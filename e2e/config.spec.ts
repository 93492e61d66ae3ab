import { expect, type Page } from "@playwright/test";

import { press, toast } from "./steps";
import { test } from "./test";

const open = (page: Page, panel: string) => page.getByRole("tab", { name: panel, exact: true }).click();

test("the robot's light, camera and joints are set from the hub", async ({ page, robot }) => {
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
  await open(page, "Vision");
  await expect(imitation).toBeChecked();

  await open(page, "Calibration");
  await press(page, "Start Calibration");
  await expect(page.getByText("Calibrating")).toBeVisible();
  await expect(stop).toBeVisible();
  await toast(page, "Calibration successful");
  await expect(page.getByText("Calibrating")).toBeHidden();
});
