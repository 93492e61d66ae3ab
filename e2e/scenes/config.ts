import { common } from "../../src/texts/common";
import { config as texts } from "../../src/texts/config";
import { type App, pemko, type Scene, type Scenes } from "./scene";

const { robotCalibration } = common.components;
type Text = readonly [string, string];

/** Opens a panel of the menu, and then does the steps. */
const panel = (name: Text, steps: (app: App) => unknown = () => {}, prepare?: Scene["prepare"]): Scene => ({
  route: "(config)",
  prepare,
  async steps(app) {
    await app.page.getByRole("tab", { name: new RegExp(`^(${name.join("|")})$`) }).click();
    await steps(app);
  },
});

const talkButton = new RegExp(common.voice.quickEntry.join("|"));
/** Opens the talk button, and also holds it if `isHeld` is true. */
const talking =
  (isHeld: boolean) =>
  async ({ page, press }: App) => {
    await press(talkButton);
    await page.waitForTimeout(1_000);
    const { x, y } = (await page
      .getByRole("button", { name: new RegExp(common.voice.holdToTalk.join("|")) })
      .boundingBox())!;
    await page.mouse.move(x + 50, y + 50);
    if (!isHeld) return;
    await page.mouse.down();
    await page.getByText(new RegExp(common.voice.releaseToEnd.join("|"))).waitFor();
  };

export const configScenes: Scenes = {
  "config-vision": panel(texts.menu.vision),
  "config-light": panel(texts.menu.light),
  "config-calibration": panel(texts.menu.calibration),
  "config-calibration-pemko": pemko(panel(texts.menu.calibration)),
  "config-calibration-info": panel(texts.menu.calibration, ({ press }) => press(robotCalibration.infoLink)),
  "config-calibrating": panel(texts.menu.calibration, async ({ page, press, robot }) => {
    robot.change({ calibrationMs: 60_000 });
    await page.waitForTimeout(1_100);
    await press(robotCalibration.start);
    await page.waitForTimeout(3_500);
  }),
  "config-joystick": panel(texts.menu.joystick),
  "config-joystick-connected": panel(texts.menu.joystick, undefined, ({ robot }) =>
    robot.change({ joystickconn: "ON" }),
  ),
  "config-light-off": panel(texts.menu.light, undefined, ({ robot }) => robot.change({ led_global_enable: "0" })),
  "config-joystick-stick": panel(texts.menu.joystick, ({ press }) => press(texts.joystick.stickTriggerCalibration)),
  "config-joystick-gyro": panel(texts.menu.joystick, ({ press }) => press(texts.joystick.gyroCalibration)),
  "config-hand": panel(texts.menu.cleverHand),
  "home-talk": { route: "home", steps: talking(false) },
  "home-talk-held": { route: "home", steps: talking(true) },
  "console-talk": { route: "(console)", steps: talking(true) },
};
