import { expect } from "@playwright/test";

import { test } from "./test";

test("the user downloads and installs new firmware, and the robot restarts", async ({ page, robot }) => {
  const press = (name: string) => page.getByRole("button", { name, exact: true }).first().click();
  Object.assign(robot.updates.pace, { downloadMs: 2_000, installMs: 7_000, restartMs: 2_000 });
  await page.goto("/home");

  await press("Robot Status");
  await press("Upgrade");
  await expect(page.getByText("1. Walks more quietly on hard floors")).toBeVisible();
  await press("Download package now");
  await expect(page.getByRole("status")).toHaveText("Download started");
  await press("Later");

  await press("Install");
  await press("Confirm Installation");
  await expect(page.getByText("Please set the robot to zero-torque or damped state")).toBeVisible();
  await press("OK");

  robot.change({ robot_status: "Damped" });
  await expect(page.getByRole("slider")).toBeHidden();
  await press("Install");
  await press("Confirm Installation");
  await expect(page.getByText("Installing", { exact: true })).toBeVisible();
  await expect(page.getByText("Restarting", { exact: true })).toBeVisible();
  await expect.poll(robot.listenerCount).toBe(0);
  // There must be no error message now: a user who sees one might switch the robot off.
  await page.waitForTimeout(1_200);
  await expect(page.getByText(/error|failed/i)).toHaveCount(0);
  await expect(page.getByText("Restarting", { exact: true })).toBeHidden();

  await press("Robot Status");
  await expect(page.getByText("1.1.0.20270101")).toBeVisible();
  await expect(page.getByRole("button", { name: "Upgrade", exact: true })).toBeHidden();
});
