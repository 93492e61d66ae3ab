import type { Page } from "@playwright/test";

import type { Cloud } from "../../simulator/cloud/cloud";
import type { SimulatedRobot } from "../../simulator/robot/robot";

type Text = readonly [string, string];
export type App = {
  page: Page;
  robot: SimulatedRobot;
  cloud: Cloud;
  /** Presses the topmost button with this name. The name can be in either language. */
  press: (name: Text | RegExp) => Promise<void>;
};
/** A picture of a screen that first needs a certain state, or a few presses. */
export type Scene = {
  route: string;
  isSignedOut?: boolean;
  /** Called before the page opens. */
  prepare?: (app: App) => unknown;
  steps?: (app: App) => Promise<unknown>;
};
/** The scenes by the names of their pictures, which start with the name of the room. */
export type Scenes = Record<string, Scene>;

/** The same scene with a Pemko, instead of a Zefra. */
export const pemko = (scene: Scene): Scene => ({
  ...scene,
  prepare(app) {
    app.robot.change({ accid: "HU_W84_01_014" });
    return scene.prepare?.(app);
  },
});
export const fill = (page: Page, text: string, place = 0) => page.getByRole("textbox").nth(place).fill(text);
export const remoteButton = /^(Remote|遥控器)$/;
