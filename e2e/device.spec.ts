import { expect, type Page } from "@playwright/test";

import { reachOnlyByHotspot } from "../simulator/hotspot";
import type { SimulatedRobot } from "../simulator/robot/robot";
import { press } from "./steps";
import { test } from "./test";

const status = (page: Page) => page.getByRole("status");
/** The last step of joining, before the next screen. */
const wasAskedForWifi = ({ received }: SimulatedRobot) =>
  received.some(({ title }) => title === "request_wifi_connection_status");

async function choose(page: Page, line: string) {
  await press(page, "Add Device");
  await page.getByRole("radio", { name: line }).click();
  await press(page, "OK");
}

/** Turns to the phone's Wi-Fi settings and picks a network there. */
async function pick(page: Page, network: string, password?: string) {
  const opening = page.waitForEvent("popup");
  await press(page, "Connect");
  const phone = await opening;
  await phone.getByText(network).click();
  if (password) {
    await phone.getByLabel("Password").filter({ visible: true }).fill(password);
    // Unlike a click, this does not wait for the phone to join.
    await phone.keyboard.press("Enter");
  }
  return phone;
}
/** Comes back once the phone is on the network. */
async function join(page: Page, network: string, password?: string) {
  const phone = await pick(page, network, password);
  await expect(phone.getByRole("listitem").filter({ hasText: "Connected" })).toHaveText(new RegExp(network));
  await phone.close();
  await comeBack(page);
}
/** Without a screen, no browser hides a page behind another one. */
const comeBack = (page: Page) => page.evaluate(() => void document.dispatchEvent(new Event("visibilitychange")));

test.beforeEach(({ robot, cloud }) => {
  reachOnlyByHotspot(robot, cloud);
  robot.leave();
  robot.config.config.access_key = "";
  robot.change({ ssid: "", joiningMs: 500 });
  cloud.registry.robots.clear();
});

test("a new robot is joined, put onto the home Wi-Fi and gets its gamepad; once online, it is bound and upgradable", async ({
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
  // Back before the phone has joined it.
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

test("a robot of the other line is turned away; one of the chosen line leads to the hub", async ({
  page,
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

  robot.change({ ssid: "Home" });
  await press(page, "OK");
  await join(page, "HU_W84_01_014", "12345678");
  await expect(page.getByText("Control Center")).toBeVisible();
  expect([...cloud.registry.robots.keys()]).toEqual(["HU_W84_01_014"]);
  // A Pemko has no gamepad and no configuration, doesn't talk and learns no tasks.
  await expect(page.getByRole("button", { name: "Remote" })).toBeVisible();
  for (const name of ["Physical Controller Status", "Configuration", "Voice Conversation Shortcut"])
    await expect(page.getByRole("button", { name })).toBeHidden();
  await expect(page.getByText("Automations")).toBeHidden();
});

test("the user is told when the phone is not on the robot's hotspot", async ({ page, phone }) => {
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

test("a join that was left writes nothing; a refused binding does not stop the setup", async ({
  page,
  robot,
  cloud,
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

  // The phone is on the hotspot by now, so coming back is enough.
  cloud.answer(profile, { status: 500 });
  await choose(page, "Zefra");
  await expect(page.getByText("Connect Robot")).toBeVisible();
  await comeBack(page);
  await expect(page.getByText("Connect Joystick")).toBeVisible();

  // Then the user turns to another robot.
  await press(page, "Back");
  await expect(page.getByText("Connect Robot")).toBeVisible();
  robot.change({ accid: "HU_Q73_01_002" });
  robot.drop();
  await comeBack(page);
  await expect(page.getByText("Connect Joystick")).toBeVisible();
});

test("the way back to the list ends the hand-over", async ({ page, robot }) => {
  robot.comeBack();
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

test("skipping right after the hand-over moves on once; the gamepad is waited for again and again", async ({
  page,
  robot,
}) => {
  robot.comeBack();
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
  // It takes no press at once.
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
