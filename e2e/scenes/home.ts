import { common } from "../../src/texts/common";
import { type App, fill, pemko, remote, type Scene, type Scenes } from "./scene";

const { joystickStatusBar, robotStatusModal, virtualJoystick, robotHomingBar } = common.components;
const hub = (steps: Scene["steps"]): Scene => ({ route: "home", steps });

async function slideStop({ page }: App) {
  const { x, y } = (await page.getByRole("slider").last().boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 280, y + 20, { steps: 10 });
  await page.mouse.up();
}
async function chooseNetwork({ press }: App) {
  await press(robotStatusModal.title);
  await press(common.switch);
  await press(/^Office/);
}
async function openInstallation({ robot, press }: App) {
  Object.assign(robot.updates.pace, { downloadMs: 500, installMs: 60_000 });
  robot.change({ robot_status: "Damped" });
  await press(robotStatusModal.title);
  await press(robotStatusModal.upgrade);
  await press(common.firmwareUpgrade.downloadNow);
  await press(common.later);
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

export const homeScenes: Scenes = {
  "home-pemko": pemko(hub(async () => {})),
  "home-offline": { route: "home", prepare: ({ robot }) => robot.leave() },
  "home-robot-status": hub(({ press }) => press(robotStatusModal.title)),
  "home-wifi": hub(async ({ press }) => {
    await press(robotStatusModal.title);
    await press(common.switch);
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
    await press(common.later);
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
};
