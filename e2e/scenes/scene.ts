import type { Page } from "@playwright/test";

import type { Cloud } from "../../simulator/cloud/cloud";
import type { SimulatedRobot } from "../../simulator/robot/robot";

type Text = readonly [string, string];
export type App = {
  page: Page;
  robot: SimulatedRobot;
  cloud: Cloud;
  /** Presses the topmost button of this name, in either language. */
  press: (name: Text | RegExp) => Promise<void>;
};
/** A screen that needs a state, or a few presses, to be worth a picture. */
export type Scene = {
  route: string;
  isSignedOut?: boolean;
  /** Before the page opens. */
  prepare?: (app: App) => unknown;
  steps?: (app: App) => Promise<unknown>;
};
/** By the name of the picture, which begins with the room's. */
export type Scenes = Record<string, Scene>;

export const pemko = (scene: Scene): Scene => ({
  ...scene,
  prepare: ({ robot }) => robot.change({ accid: "HU_W84_01_014" }),
});
export const fill = (page: Page, text: string, place = 0) => page.getByRole("textbox").nth(place).fill(text);
/** The button that opens the remote. */
export const remote = /^(Remote|遥控器)$/;
