import { pemko, type Scene, type Scenes } from "./scene";

const guide = (type: string, posture: string): Scene => ({ route: `(initialization)?type=${type}&posture=${posture}` });
/** The second page of a guide. */
const guideOn = (type: string, posture: string): Scene => ({
  ...guide(type, posture),
  prepare: ({ robot }) => robot.change({ postureMs: 100 }),
  steps: async ({ page, press }) => {
    await press(/^(Start|Store|启动|收纳)$/);
    await page.waitForTimeout(4_000);
  },
});

export const guideScenes: Scenes = {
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
