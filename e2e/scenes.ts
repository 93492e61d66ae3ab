import type { Page } from "@playwright/test";

import { testUser } from "../simulator/cloud/accountRecords";
import type { Cloud } from "../simulator/cloud/cloud";
import type { SimulatedRobot } from "../simulator/robot/robot";
import { auth } from "../src/texts/auth";
import { common } from "../src/texts/common";
import { device } from "../src/texts/device";
import { profile } from "../src/texts/profile";

type Text = readonly [string, string];
export type App = {
  page: Page;
  robot: SimulatedRobot;
  cloud: Cloud;
  /** Presses the topmost button of this name, in either language. */
  press: (name: Text | RegExp) => Promise<void>;
};
export type Scene = {
  route: string;
  isSignedOut?: boolean;
  /** Before the page opens. */
  prepare?: (app: App) => unknown;
  steps?: (app: App) => Promise<unknown>;
};

const { joystickStatusBar, robotStatusModal, virtualJoystick, firmwareUpgradeDialog, robotHomingBar } =
  common.components;
const remote = /^(Remote|遥控器)$/;
const newUser = "lee@example.com";

const signIn = (steps: Scene["steps"]): Scene => ({ route: "login", isSignedOut: true, steps });
const hub = (steps: Scene["steps"]): Scene => ({ route: "home", steps });
const pemko = (scene: Scene): Scene => ({ ...scene, prepare: ({ robot }) => robot.change({ accid: "HU_W84_01_014" }) });
const guide = (type: string, posture: string): Scene => ({ route: `(initialization)?type=${type}&posture=${posture}` });
/** Its second page. */
const guideOn = (type: string, posture: string): Scene => ({
  ...guide(type, posture),
  prepare: ({ robot }) => robot.change({ postureMs: 100 }),
  steps: async ({ page, press }) => {
    await press(/^(Start|Store|启动|收纳)$/);
    await page.waitForTimeout(4_000);
  },
});

const fill = (page: Page, text: string, place = 0) => page.getByRole("textbox").nth(place).fill(text);

async function askForCode({ page, press }: App) {
  await fill(page, testUser.phonenumber);
  await page.getByRole("checkbox").click();
  await press(auth.next);
}
async function openPassword({ page, press }: App) {
  await fill(page, testUser.phonenumber);
  await press(auth.passwordLoginSwitch);
}
async function slideStop({ page }: App) {
  const { x, y } = (await page.getByRole("slider").last().boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 280, y + 20, { steps: 10 });
  await page.mouse.up();
}
async function chooseNetwork({ press }: App) {
  await press(robotStatusModal.title);
  await press(robotStatusModal.switch);
  await press(/^Office/);
}
async function openInstallation({ robot, press }: App) {
  Object.assign(robot.updates.pace, { downloadMs: 500, installMs: 60_000 });
  robot.change({ robot_status: "Damped" });
  await press(robotStatusModal.title);
  await press(robotStatusModal.upgrade);
  await press(common.firmwareUpgrade.downloadNow);
  await press(firmwareUpgradeDialog.later);
  await press(robotStatusModal.installFirmware);
}
const posture: Scene = hub(async ({ page, robot, press }) => {
  robot.change({ robot_status: "LieDown" });
  await page.waitForTimeout(500);
  await press(remote);
});
const run: Scene = hub(async ({ robot }) =>
  robot.change({ controller_sequence_state: "running", current_state: "Menu" }),
);
const lost: Scene = hub(async ({ robot }) => robot.leave());

/** Screens that need a state, or a few presses, to be worth a picture. */
export const scenes: Record<string, Scene> = {
  "login-language": signIn(({ page }) => page.getByText(/^(简体中文|English) >$/).click()),
  "login-email": signIn(({ press }) => press(auth.emailLoginSwitch)),
  "login-terms": signIn(async ({ page }) => {
    await page.getByRole("link").first().click();
    // The browser's viewer takes its time.
    await page.waitForTimeout(5_000);
  }),
  "login-agree": signIn(async ({ page, press }) => {
    await fill(page, testUser.phonenumber);
    await press(auth.next);
  }),
  "login-puzzle": signIn(async ({ page, press }) => {
    await press(auth.emailLoginSwitch);
    await fill(page, newUser);
    await page.getByRole("checkbox").click();
    await press(auth.next);
  }),
  "login-code": signIn(askForCode),
  "login-code-help": signIn(async (app) => {
    await askForCode(app);
    await app.press(auth.verifyHelp);
  }),
  "login-password": signIn(openPassword),
  "login-password-wrong": signIn(async (app) => {
    await openPassword(app);
    await fill(app.page, "wrong1234", 1);
    await app.press(auth.login);
  }),
  "login-new-password": signIn(async (app) => {
    const { page, cloud, press } = app;
    await openPassword(app);
    await press(auth.forgotPassword);
    await page.getByText(/138 0000 0000/).waitFor();
    await page.waitForTimeout(500);
    await fill(page, cloud.accounts.latestCode(testUser.phonenumber)!);
    await press(auth.next);
    await fill(page, "robot5678");
    await fill(page, "robot567", 1);
    await press(/^(Submit|提交)$/);
  }),
  "session-expired": {
    route: "home",
    prepare: ({ cloud }) => cloud.answer("GET /main/api/v1/users/me", { status: 401 }),
  },

  "device-choice": { route: "(device)", steps: ({ press }) => press(device.home.addDevice) },
  "device-steps": { route: "(device)/robotConnection", steps: ({ press }) => press(device.connection.stepsTitle) },
  "device-network-password": { route: "(device)/networkSetup", steps: ({ press }) => press(/^Office/) },
  "device-network-empty": {
    route: "(device)/networkSetup",
    prepare: ({ cloud }) => (cloud.phone.networks = []),
  },
  "device-gamepad-help": {
    route: "(device)/joystickSetup",
    steps: ({ press }) => press(device.joystick.connectFailed),
  },
  "device-gamepad-timeout": { route: "(device)/joystickSetup", steps: ({ page }) => page.waitForTimeout(11_000) },

  "home-pemko": pemko(hub(async () => {})),
  "home-offline": { route: "home", prepare: ({ robot }) => robot.leave() },
  "home-robot-status": hub(({ press }) => press(robotStatusModal.title)),
  "home-wifi": hub(async ({ press }) => {
    await press(robotStatusModal.title);
    await press(robotStatusModal.switch);
  }),
  "home-wifi-password": hub(chooseNetwork),
  "home-wifi-busy": hub(async (app) => {
    await chooseNetwork(app);
    await fill(app.page, "secret12");
    app.robot.change({ joiningMs: 10_000 });
    await app.press(common.components.networkSettings.connect);
  }),
  "home-firmware": hub(async ({ press }) => {
    await press(robotStatusModal.title);
    await press(robotStatusModal.upgrade);
  }),
  "home-firmware-download": hub(async ({ page, robot, press }) => {
    robot.updates.pace.downloadMs = 60_000;
    await press(robotStatusModal.title);
    await press(robotStatusModal.upgrade);
    await press(common.firmwareUpgrade.downloadNow);
    await page.waitForTimeout(3_000);
    await press(firmwareUpgradeDialog.later);
  }),
  "home-firmware-notice": hub(openInstallation),
  "home-firmware-install": hub(async (app) => {
    await openInstallation(app);
    await app.press(common.firmwareUpgrade.installConfirmButton);
    await app.page.getByText(/^(Installing|安装中)$/).waitFor();
  }),
  "home-gamepad": hub(({ press }) => press(joystickStatusBar.statusTitle)),
  "home-gamepad-connected": hub(async ({ robot, press }) => {
    robot.change({ joystickconn: "ON", joystickbattery: "3", joysticksignal: "4" });
    await press(joystickStatusBar.statusTitle);
  }),
  "home-gamepad-pairing": hub(async ({ press }) => {
    await press(joystickStatusBar.statusTitle);
    await press(joystickStatusBar.goConnect);
  }),
  "home-stopped": hub(slideStop),
  "home-store": hub(({ press }) => press(robotHomingBar.store)),
  "home-posture": posture,
  "home-posture-pemko": pemko(posture),
  "home-remote": hub(({ press }) => press(remote)),
  "home-remote-pemko": pemko(hub(({ press }) => press(remote))),
  "home-remote-speed": hub(async ({ press }) => {
    await press(remote);
    await press(virtualJoystick.speedMode);
  }),
  "home-remote-speed-fixed": hub(async ({ page, press }) => {
    await press(remote);
    await press(virtualJoystick.speedMode);
    await page.getByRole("radio").last().click();
  }),
  "home-remote-speed-help": hub(async ({ press }) => {
    await press(remote);
    await press(virtualJoystick.helpTitle);
  }),
  "home-remote-driving": hub(async ({ page, press }) => {
    await press(remote);
    await page.waitForTimeout(500);
    await page.mouse.move(225, 613);
    await page.mouse.down();
    await page.mouse.move(225, 530, { steps: 8 });
  }),
  "home-remote-catwalk": hub(async ({ press }) => {
    await press(remote);
    await press(virtualJoystick.catGait);
  }),
  "home-run": run,
  "home-run-pemko": pemko(run),
  "home-link-lost": lost,
  "home-link-lost-pemko": pemko(lost),
  "home-link-given-up": hub(async ({ page, robot }) => {
    robot.leave();
    await page.waitForTimeout(20_000);
  }),
  "home-low-power": hub(async ({ robot }) => robot.promptLowPower()),
  "home-fault": hub(async ({ robot }) =>
    robot.fault({
      display_level: "ERROR",
      active_faults: [
        { fault_id: "F1", name: "Left knee hot" },
        { fault_id: "F2", name: "Right ankle does not answer" },
      ],
    }),
  ),
  "console-task": { route: "(console)", steps: ({ page }) => page.getByRole("tab").last().click() },
  "console-pemko": pemko({ route: "(console)", steps: async () => {} }),
  "console-remote": { route: "(console)", steps: ({ press }) => press(remote) },

  "profile-name": { route: "(profile)", steps: ({ press }) => press(/^Kim/) },
  "profile-name-wrong": {
    route: "(profile)",
    steps: async ({ page, press }) => {
      await press(/^Kim/);
      await fill(page, "Kim Lee");
    },
  },
  "profile-code": { route: "AccountSecurity", steps: ({ press }) => press(profile.accountSecurity.change) },
  "profile-new-number": {
    route: "AccountSecurity",
    steps: async ({ page, cloud, press }) => {
      await press(profile.accountSecurity.change);
      await page.waitForTimeout(1_000);
      await fill(page, cloud.accounts.latestCode(testUser.phonenumber)!);
      await press(common.submit);
    },
  },
  "profile-new-password": {
    route: "AccountSecurity",
    steps: async ({ page, cloud, press }) => {
      await press(profile.accountSecurity.resetPassword);
      await page.waitForTimeout(1_000);
      await fill(page, cloud.accounts.latestCode(testUser.phonenumber)!);
      await press(common.submit);
    },
  },
  "profile-log-out": {
    route: "AccountSecurity",
    prepare: ({ robot }) => robot.change({ robot_status: "Damped" }),
    steps: ({ press }) => press(profile.accountSecurity.logout),
  },
  "profile-language": { route: "setting", steps: ({ page }) => page.getByText(/^(Language|语言)/).click() },
  "profile-robots-other": { route: "DeviceManage", steps: ({ press }) => press(/^Pemko 014/) },
  "profile-robots-unbind": { route: "DeviceManage", steps: ({ press }) => press(profile.deviceManage.unbind) },
  "profile-robots-none": { route: "DeviceManage", prepare: ({ cloud }) => cloud.registry.robots.clear() },

  "guide-start-suspended": guide("turnOn", "lifting"),
  "guide-start-suspended-pemko": pemko(guide("turnOn", "lifting")),
  "guide-start-lying": guide("turnOn", "lying"),
  "guide-start-lying-pemko": pemko(guide("turnOn", "lying")),
  "guide-start-box": guide("turnOn", "box"),
  "guide-store-suspended": guide("turnOff", "lifting"),
  "guide-store-lying": guide("turnOff", "lying"),
  "guide-store-box": guide("turnOff", "box"),
  "guide-start-suspended-2": guideOn("turnOn", "lifting"),
  "guide-start-box-2": guideOn("turnOn", "box"),
  "guide-store-suspended-2": guideOn("turnOff", "lifting"),
  "guide-store-box-2": guideOn("turnOff", "box"),
};
