import { expect } from "@playwright/test";

import { press } from "./steps";
import { test } from "./test";

test("the app shows that a robot is lost, and offers to connect again if it does not come back", async ({
  page,
  robot,
}) => {
  await page.clock.install();
  await page.goto("/home");
  const chip = page.getByRole("button", { name: "Robot Status" });
  await expect(chip).toContainText("86%");

  robot.leave();
  await expect(page.getByText("Connection lost, retrying...")).toBeVisible();
  await expect(page.getByText(/Reconnecting \(1\ds\)/)).toBeVisible();
  robot.comeBack();
  await expect(page.getByText("Robot Connection Lost")).toBeHidden();
  await expect(page.getByText("Connection lost, retrying...")).toBeHidden();
  await expect(chip).toContainText("86%");

  robot.leave();
  await expect(page.getByText(/Reconnecting/)).toBeVisible();
  await page.clock.runFor(15_000);
  await page.getByRole("button", { name: "Go to Connect" }).click();
  await expect(chip).toBeHidden();
  await expect(page.getByText("Robot Connection Lost")).toBeHidden();
  // From now on, the app no longer reconnects by itself: the user has to choose a robot.
  const requests = robot.received.length;
  robot.comeBack();
  await page.clock.runFor(5_000);
  expect(robot.received).toHaveLength(requests);
});

test("the app does not wait for a robot that has closed the connection itself", async ({ page, robot }) => {
  await page.goto("/home");
  await expect(page.getByRole("button", { name: "Robot Status" })).toContainText("86%");
  robot.close();
  await press(page, "Go to Connect");
  await expect(page.getByText("Add Device")).toBeVisible();
});

test("faults and a low battery are shown above any screen", async ({ page, robot }) => {
  robot.fault({ display_level: "ERROR", active_faults: [{ fault_id: "F1", name: "Left knee hot" }] });
  await page.goto("/home");
  const faults = page.getByRole("alertdialog", { name: "Robot Fault Alert" });
  await expect(faults).toContainText("1. Left knee hot");
  const close = () => faults.getByRole("button", { name: "Close" }).last().click();
  await close();

  const many = Array.from({ length: 500 }, (_, i) => ({ fault_id: `F${i}`, name: i % 2 ? [i] : `Joint ${i}` }));
  robot.fault({ active_faults: [null, 7, ...many], display_level: { constructor: 1 } });
  await expect(faults).toContainText("Faults (500)");
  robot.fault({ event: "cleared" });
  await expect(faults).toBeHidden();

  const prompt = page.getByRole("alertdialog", { name: "Low Power Mode" });
  robot.answer("request_enter_low_power", { result: "fail_timeout" });
  robot.promptLowPower();
  await prompt.getByRole("button", { name: "OK" }).click();
  await expect(page.getByRole("status")).toContainText("timed out");
  robot.recover("request_enter_low_power");
  await prompt.getByRole("button", { name: "OK" }).click();
  await expect(page.getByRole("status")).toHaveText("Entered low power mode");
  await expect(prompt).toBeHidden();
  // The robot is already lying down.
  robot.promptLowPower();
  await page.waitForTimeout(500);
  await expect(prompt).toBeHidden();
});
