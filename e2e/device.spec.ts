import { expect, type Page } from "@playwright/test";

import type { SimulatedRobot } from "../simulator/robot/robot";
import { test } from "./fleet";
import { press } from "./steps";

const status = (page: Page) => page.getByRole("status");
/** The app sends this request at the end of adding a robot, just before it opens the next screen. */
const wasAskedForWifi = ({ received }: SimulatedRobot) =>
  received.some(({ title }) => title === "request_wifi_connection_status");

async function choose(page: Page, line: string) {
  await press(page, "Add Device");
  await page.getByRole("radio", { name: line }).click();
  await press(page, "OK");
}

/** Opens the tablet's Wi-Fi settings and chooses a network. */
async function pick(page: Page, network: string, password?: string) {
  const opening = page.waitForEvent("popup");
  await press(page, "Connect");
  const phone = await opening;
  await phone.getByText(network).click();
  if (password) {
    await phone.getByLabel("Password").filter({ visible: true }).fill(password);
    // Unlike a click, this does not wait until the tablet is connected.
    await phone.keyboard.press("Enter");
  }
  return phone;
}
/** Chooses a network, and comes back when the tablet is connected to it. */
async function join(page: Page, network: string, password?: string) {
  const phone = await pick(page, network, password);
  await expect(phone.getByRole("listitem").filter({ hasText: "Connected" })).toHaveText(new RegExp(network));
  await phone.close();
  // The app is told only that its window has the focus again, as if the settings had been in a window next to it.
  await page.evaluate(() => void window.dispatchEvent(new Event("focus")));
}
/**
 * Makes the page visible again. A headless browser does not hide pages behind each other, so this event has to be sent.
 */
const comeBack = (page: Page) => page.evaluate(() => void document.dispatchEvent(new Event("visibilitychange")));

test.beforeEach(({ fleet, cloud }) => {
  for (const robot of fleet.robots) {
    robot.config.config.access_key = "";
    robot.change({ ssid: "", joiningMs: 500 });
  }
  cloud.registry.robots.clear();
});

test("a new robot is added, connected to the home Wi-Fi and to its gamepad; when it is online, it is bound and can be upgraded", async ({
  page,
  robot,
  cloud,
  phone,
}) => {
  phone.joiningMs = 5_000;
  robot.change({ internet_online: "0" });
  await page.goto("/");
  await choose(page, "Zefra");
  const password = (await page.getByText(/^Password: /).innerText()).replace(/\D/g, "");
  const settings = await pick(page, "HU_Q73_01_001", password);
  // The user comes back before the tablet is connected.
  await expect.poll(() => phone.ssid).toBe("");
  await settings.close();
  phone.isOnline = false;
  await comeBack(page);

  await expect(page.getByText("Set Up Network")).toBeVisible();
  await expect(page.getByText(/error/i)).toBeHidden();
  await expect(page.getByRole("button", { name: /HU_/ })).toHaveCount(0);
  await page.getByRole("button", { name: /^Home/ }).click();
  await page.getByPlaceholder("Enter password").fill("secret12");
  await press(page, "Connect");
  await expect(status(page)).toContainText("Network configured successfully");
  expect(robot.state.ssid).toBe("Home");
  phone.isOnline = true;

  await expect(page.getByText("Connect Joystick")).toBeVisible();
  robot.change({ joystickconn: "ON" });
  await expect(page.getByText("Control Center")).toBeVisible();
  await expect.poll(() => [...cloud.registry.robots.keys()]).toEqual(["HU_Q73_01_001"]);
  await press(page, "Robot Status");
  await expect(page.getByRole("button", { name: "Upgrade" })).toBeVisible();
});

test("a robot of the other product line is refused; one of the chosen line leads to the home screen", async ({
  page,
  fleet,
  robot,
  cloud,
}) => {
  await page.goto("/(device)");
  await choose(page, "Pemko");
  await join(page, "HU_Q73_01_001", "12345678");
  await expect(status(page)).toHaveText("Incorrect device selected");

  await press(page, "Add Device");
  await expect(page.getByRole("radio", { name: "Pemko" })).toBeChecked();
  expect(robot.config.config.access_key).toBe("");
  expect(wasAskedForWifi(robot)).toBe(false);

  fleet.robots[2]!.change({ ssid: "Home" });
  await press(page, "OK");
  await join(page, "HU_W84_01_014", "12345678");
  await expect(page.getByText("Control Center")).toBeVisible();
  await expect.poll(() => [...cloud.registry.robots.keys()]).toEqual(["HU_W84_01_014"]);
  // A Pemko has no gamepad, configuration, voice or smart tasks.
  await expect(page.getByRole("button", { name: "Remote" })).toBeVisible();
  for (const name of ["Physical Controller Status", "Configuration", "Voice Conversation Shortcut"])
    await expect(page.getByRole("button", { name })).toBeHidden();
  await expect(page.getByText("Automations")).toBeHidden();
});

test("the user is told when the tablet is not on the robot's hotspot", async ({ page, phone }) => {
  await page.clock.install();
  await page.goto("/(device)/robotConnection");
  await join(page, "Office");
  await expect(status(page)).toHaveText("Not connected to the robot hotspot, please switch network!");

  phone.ssid = "";
  await comeBack(page);
  await page.clock.runFor(10_000);
  await expect(status(page).last()).toHaveText("No network connection, please connect to the robot hotspot!");
  await expect(page.getByRole("button", { name: "Connect", exact: true })).toBeEnabled();
});

test("if the user leaves while a robot is being added, nothing is stored on it; a refused binding does not stop the setup", async ({
  page,
  robot,
  cloud,
  phone,
}) => {
  const profile = "GET /corvane/corvane/user/profile";
  let giveKey: (() => void) | undefined;
  cloud.answer(
    profile,
    () => new Promise((resolve) => (giveKey = () => resolve({ body: { data: { access_key: "k" } } }))),
  );
  robot.change({ ssid: "Home" });
  await page.goto("/(device)");
  await choose(page, "Zefra");
  await join(page, "HU_Q73_01_001", "12345678");
  await expect.poll(() => giveKey).toBeTruthy();
  await press(page, "Back");
  await expect(page.getByText("Add Device")).toBeVisible();
  giveKey!();
  await page.waitForTimeout(1_000);
  expect(robot.config.config.access_key).toBe("");
  expect(wasAskedForWifi(robot)).toBe(false);

  // The tablet is already on the hotspot, so the user only has to come back to the app.
  cloud.answer(profile, { status: 500 });
  await choose(page, "Zefra");
  await expect(page.getByText("Connect Robot")).toBeVisible();
  await comeBack(page);
  await expect(page.getByText("Connect Joystick")).toBeVisible();

  // The user then adds another robot.
  await press(page, "Back");
  await expect(page.getByText("Connect Robot")).toBeVisible();
  phone.ssid = "HU_Q73_01_002";
  robot.change({ accid: phone.ssid });
  robot.drop();
  await comeBack(page);
  await expect(page.getByText("Connect Joystick")).toBeVisible();
});

test("going back to the list of networks ends the wait for the robot's connection", async ({ page, robot, phone }) => {
  phone.ssid = robot.state.accid;
  await page.goto("/(device)/networkSetup");
  await press(page, /^Office/);
  await page.getByPlaceholder("Enter password").fill("secret12");
  await press(page, "Connect");
  await expect.poll(() => robot.state.ssid).toBe("Office");
  await page.getByRole("button", { name: "Back" }).first().click();
  await press(page, /^Home/);
  await page.waitForTimeout(4_000);
  await expect(status(page)).toBeHidden();
  await expect(page.getByRole("button", { name: "Connect", exact: true })).toBeVisible();
  expect(wasAskedForWifi(robot)).toBe(false);
});

test("skipping just after the robot got its network opens only one screen; the user can wait for the gamepad again", async ({
  page,
  robot,
  phone,
}) => {
  phone.ssid = robot.state.accid;
  await page.clock.install();
  await page.goto("/(device)/networkSetup");
  await page.getByRole("button", { name: /^Home/ }).click();
  await page.getByPlaceholder("Enter password").fill("secret12");
  await press(page, "Connect");
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));
  await expect(async () => {
    await page.clock.runFor(200);
    await expect(status(page)).toContainText("Network configured successfully", { timeout: 50 });
  }).toPass();
  await press(page, "Skip");
  await page.clock.runFor(2_000);
  await expect(page.getByText("Connect Joystick")).toBeVisible();
  await press(page, "Back");
  await page.clock.runFor(1_000);
  await expect(page.getByText("Set Up Network")).toBeVisible();
  await press(page, "Skip");

  const alert = page.getByText("Connection timed out");
  await page.clock.runFor(9_000);
  await expect(alert).toBeHidden();
  await page.clock.runFor(2_000);
  await expect(alert).toBeVisible();
  // The dialog ignores early presses.
  await page.clock.runFor(500);
  await press(page, "Retry");
  await page.clock.runFor(9_000);
  await expect(alert).toBeHidden();
  await page.clock.runFor(2_000);
  await expect(alert).toBeVisible();
  robot.change({ joystickconn: "ON" });
  await page.clock.resume();
  await expect(page.getByText("Control Center")).toBeVisible();
  await expect(alert).toBeHidden();
});
