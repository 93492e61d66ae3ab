import { device } from "../../src/texts/device";
import type { Scenes } from "./scene";

export const deviceScenes: Scenes = {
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
};
