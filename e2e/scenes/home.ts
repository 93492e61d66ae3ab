import { common } from "../../src/texts/common";
import { type App, fill, pemko, remoteButton, type Scene, type Scenes } from "./scene";

const { joystickStatusBar, robotStatusModal, virtualJoystick, robotHomingBar } = common.components;
const atHome = (steps: Scene["steps"]): Scene => ({ route: "home", steps });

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
const posture: Scene = atHome(async ({ page, robot, press }) => {
  robot.change({ robot_status: "LieDown" });
  await page.waitForTimeout(500);
  await press(remoteButton);
});
const run: Scene = atHome(async ({ robot }) =>
  robot.change({ controller_sequence_state: "running", current_state: "Menu" }),
);
const lost: Scene = atHome(async ({ robot }) => robot.leave());

export const homeScenes: Scenes = {
  "home-pemko": pemko(atHome(async () => {})),
  "home-offline": { route: "home", prepare: ({ robot }) => robot.leave() },
  "home-robot-status": atHome(({ press }) => press(robotStatusModal.title)),
  "home-wifi": atHome(async ({ press }) => {
    await press(robotStatusModal.title);
    await press(common.switch);
  }),
  "home-wifi-password": atHome(chooseNetwork),
  "home-wifi-busy": atHome(async (app) => {
    await chooseNetwork(app);
    await fill(app.page, "secret12");
    app.robot.change({ joiningMs: 10_000 });
    await app.press(common.components.networkSettings.connect);
  }),
  "home-firmware": atHome(async ({ press }) => {
    await press(robotStatusModal.title);
    await press(robotStatusModal.upgrade);
  }),
  "home-firmware-download": atHome(async ({ page, robot, press }) => {
    robot.updates.pace.downloadMs = 60_000;
    await press(robotStatusModal.title);
    await press(robotStatusModal.upgrade);
    await press(common.firmwareUpgrade.downloadNow);
    await page.waitForTimeout(3_000);
    await press(common.later);
  }),
  "home-firmware-notice": atHome(openInstallation),
  "home-firmware-install": atHome(async (app) => {
    await openInstallation(app);
    await app.press(common.firmwareUpgrade.installConfirmButton);
    await app.page.getByText(/^(Installing|安装中)$/).waitFor();
  }),
  "home-gamepad": atHome(({ press }) => press(joystickStatusBar.statusTitle)),
  "home-gamepad-connected": atHome(async ({ robot, press }) => {
    robot.change({ joystickconn: "ON", joystickbattery: "3", joysticksignal: "4" });
    await press(joystickStatusBar.statusTitle);
  }),
  "home-gamepad-pairing": atHome(async ({ press }) => {
    await press(joystickStatusBar.statusTitle);
    await press(joystickStatusBar.goConnect);
  }),
  "home-stopped": atHome(slideStop),
  "home-store": atHome(({ press }) => press(robotHomingBar.store)),
  "home-posture": posture,
  "home-posture-pemko": pemko(posture),
  "home-remote": atHome(({ press }) => press(remoteButton)),
  "home-remote-pemko": pemko(atHome(({ press }) => press(remoteButton))),
  "home-remote-speed": atHome(async ({ press }) => {
    await press(remoteButton);
    await press(virtualJoystick.speedMode);
  }),
  "home-remote-speed-fixed": atHome(async ({ page, press }) => {
    await press(remoteButton);
    await press(virtualJoystick.speedMode);
    await page.getByRole("radio").last().click();
  }),
  "home-remote-speed-help": atHome(async ({ press }) => {
    await press(remoteButton);
    await press(virtualJoystick.helpTitle);
  }),
  "home-remote-driving": atHome(async ({ page, press }) => {
    await press(remoteButton);
    await page.waitForTimeout(500);
    await page.mouse.move(225, 613);
    await page.mouse.down();
    await page.mouse.move(225, 530, { steps: 8 });
  }),
  "home-remote-catwalk": atHome(async ({ press }) => {
    await press(remoteButton);
    await press(virtualJoystick.catGait);
  }),
  "home-run": run,
  "home-run-pemko": pemko(run),
  "home-link-lost": lost,
  "home-link-lost-pemko": pemko(lost),
  "home-link-given-up": atHome(async ({ page, robot }) => {
    robot.leave();
    await page.waitForTimeout(20_000);
  }),
  "home-low-power": atHome(async ({ robot }) => robot.promptLowPower()),
  "home-fault": atHome(async ({ robot }) =>
    robot.fault({
      display_level: "ERROR",
      active_faults: [
        { fault_id: "F1", name: "Left knee hot" },
        { fault_id: "F2", name: "Right ankle does not answer" },
      ],
    }),
  ),
};
