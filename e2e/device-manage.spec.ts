import { expect, type Page } from "@playwright/test";

import { packageEntry } from "../simulator/cloud/packages";
import type { SimulatedRobot } from "../simulator/robot/robot";
import { press, toast } from "./steps";
import { test } from "./test";

const rows = (page: Page) => page.getByRole("button", { name: /(Online|Offline)$/ });

const unbinding = "DELETE /corvane/corvane/robots/:sn/unbind";
const robotList = "GET /corvane/corvane/robots";

/** Opens the page when the link to the robot is already up. */
async function open(page: Page) {
  await page.goto("/home");
  await expect(page.getByRole("button", { name: "Robot Status" })).toHaveText(/[1-9]\d%/);
  await press(page, "Me");
  await press(page, "Device Management");
  await expect(rows(page).first()).toBeVisible();
}

async function rest(page: Page, robot: SimulatedRobot) {
  robot.change({ robot_status: "Damped", battery: "54" });
  // The robot reports both values at once. As soon as the battery level is shown, the app knows that the robot is limp.
  await expect(page.getByText("54%").last()).toBeVisible();
}

async function pullDown(page: Page) {
  await page.mouse.move(300, 250);
  await page.mouse.down();
  await page.mouse.move(300, 400, { steps: 5 });
  await page.mouse.up();
}

test("the user sees the state of all robots, and upgrades the connected one", async ({ page, robot, cloud }) => {
  const { robots } = cloud.registry;
  const connected = robots.get("HU_Q73_01_001")!;
  robots.delete(connected.sn);
  robots.set(connected.sn, connected);
  Object.assign(robot.updates.pace, { downloadMs: 3_000, installMs: 60_000 });
  await open(page);

  await expect(rows(page)).toHaveText([/^Zefra 001Online/, /^Pemko 0142026-12-24.*Offline/, /^Zefra 007Online/]);
  await expect(page.getByText("3 days 02 hours 01 minute 05 seconds")).toBeVisible();
  robot.change({ battery: "55" });
  await expect(page.getByText("55%").last()).toBeVisible();

  const notes = page.getByText("1. Walks more quietly").first();
  await expect(notes).toHaveCSS("height", "52px");
  await press(page, "Expand");
  await expect(notes).toHaveCSS("height", "78px");
  await press(page, "Download package now");
  await expect(page.getByRole("progressbar")).toBeVisible();
  await press(page, "Install now");
  await expect(page.getByText(/^Please set the robot to zero-torque/)).toBeVisible();
  await press(page, "OK");
  await rest(page, robot);
  await press(page, "Install now");
  await toast(page, "Installation started");
  await expect(page.getByRole("button", { name: "Install now" })).toBeDisabled();

  await press(page, /^Zefra 007/);
  await expect(page.getByText("25%")).toBeVisible();
  await expect(page.getByText("1 day 00 seconds")).toBeVisible();
  await expect(page.getByText("0.9.0")).toBeVisible();
  await expect(page.getByText("Latest version")).toBeHidden();
  await press(page, "Unbind");
  await toast(page, "Connect to the robot before unbinding");
});

test("short release notes are shown in full", async ({ page, cloud }) => {
  cloud.packages.HU_Q73_01 = [packageEntry("HU_Q73_01", "2.0.0", "Two lines\\nand no more")];
  await open(page);
  await expect(page.getByText("Two lines").first()).toHaveCSS("height", "52px");
  await expect(page.getByText("Expand")).toBeHidden();
});

test("a robot is unbound when the cloud agrees; the rest of its configuration stays", async ({
  page,
  robot,
  cloud,
}) => {
  const before = { ...robot.config.config };
  await open(page);
  cloud.answer(unbinding, { status: 500, body: { message: "Out of order" } });
  await press(page, "Unbind");
  await press(page, "OK");
  await toast(page, "Out of order");
  cloud.recover(unbinding);
  await press(page, "OK");
  await toast(page, "Unbound successfully");

  await expect(rows(page)).toHaveText([/^Pemko 014/, /^Zefra 007/]);
  expect(robot.config.config).toEqual({ ...before, access_key: "" });
});

test("pulling the list down reloads it; if that fails, the old list stays", async ({ page, cloud }) => {
  await open(page);
  cloud.registry.robots.delete("HU_W84_01_014");
  Object.assign(cloud.registry.robots.get("HU_Q74_01_007")!, { name: { odd: "name" }, battery_level: undefined });
  await pullDown(page);
  await toast(page, "Refreshed successfully");
  await expect(rows(page)).toHaveCount(2);
  await press(page, /^HU_Q74_01_007/);
  await expect(page.getByText("—%")).toBeVisible();

  cloud.answer(robotList, { status: 500 });
  await pullDown(page);
  await toast(page, "Refresh failed");
  await expect(rows(page)).toHaveCount(2);

  await page.goBack();
  cloud.answer(robotList, { body: { data: { list: "none" } } });
  await press(page, "Device Management");
  await expect(page.getByText("Failed to get device list")).toHaveCount(2);
  await expect(page.getByText("No information yet")).toBeHidden();
  cloud.recover(robotList);
  await press(page, "Retry");
  await expect(rows(page)).toHaveCount(2);
});

test("the user can switch to another robot when the connected one is at rest", async ({ page, robot }) => {
  await open(page);
  await press(page, "Switch device");
  await expect(page.getByText(/^The current robot is not stored/)).toBeVisible();
  await press(page, "OK");
  await rest(page, robot);
  await press(page, "Switch device");
  await expect(page.getByText("Add Device")).toBeVisible();
});

test("adding a robot asks first, then ends the link; back on the home screen, the stop slider works again", async ({
  page,
  robot,
}) => {
  await open(page);
  await press(page, "Add robot");
  await press(page, "Cancel");
  await press(page, "Add robot");
  await press(page, "OK");
  await expect(page.getByText("Add Device")).toBeVisible();
  await expect.poll(robot.listenerCount).toBe(0);

  await page.goBack();
  await page.goBack();
  await expect(page.getByRole("button", { name: "Robot Status" })).toHaveText(/[1-9]\d%/);
  const { x, y } = (await page.getByRole("slider").last().boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 400, y + 20, { steps: 5 });
  await page.mouse.up();
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
});
