import { expect, type Page } from "@playwright/test";

import type { SimulatedRobot } from "../simulator/robot/robot";
import { press } from "./steps";
import { test } from "./test";
import { slide, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

type App = { page: Page; robot: SimulatedRobot };
type Moment = {
  /** Leads to what is pressed in haste, and tells where it lies. */
  prepare: (app: App) => Promise<{ x: number; y: number }>;
  /** Brings up something new under the finger, instead of a first tap. */
  surprise?: (app: App) => unknown;
  /** What the second tap must not have done. */
  harm: (app: App) => unknown;
  /** Up to so many milliseconds between the taps. */
  within: number;
  /** Back to where it began. */
  leave: (app: App) => Promise<unknown>;
};

/** Where the two buttons lie over each other. */
const sent = (title: string) => (app: App) => app.robot.received.some((request) => request.title === title);
const choice = (page: Page) => page.getByRole("radio", { name: "Lying Startup" });

const moments: Record<string, Moment> = {
  "from the choice of a posture to its guide": {
    async prepare({ page, robot }) {
      robot.change({ robot_status: "LieDown" });
      await press(page, "Remote");
      await choice(page).click();
      return { x: 700, y: 710 };
    },
    harm: sent("request_standup"),
    within: 500,
    leave: ({ page }) => press(page, "Lying Startup"),
  },
  "from the stop to the choice of a posture": {
    async prepare({ page, robot }) {
      robot.change({ robot_status: "Walk" });
      await slide(await touchScreen(page), { x: 1040, y: 48, id: 1 }, 220);
      await expect(page.getByRole("button", { name: "Release and Restart" })).toBeVisible();
      return { x: 790, y: 535 };
    },
    harm: ({ page }) => choice(page).isChecked(),
    within: 300,
    leave: ({ page }) => press(page, "Cancel"),
  },
  "from the status to the installation": {
    async prepare({ page, robot }) {
      robot.updates.pace.downloadMs = 0;
      robot.change({ robot_status: "Damped" });
      await press(page, "Robot Status");
      if (await page.getByText("Upgrade", { exact: true }).isVisible()) {
        await press(page, "Upgrade");
        await press(page, "Download package now");
        await press(page, "Later");
      }
      const link = (await page.getByRole("button", { name: "Install", exact: true }).boundingBox())!;
      return { x: link.x + link.width / 2, y: link.y + link.height / 2 };
    },
    harm: ({ robot }) => robot.updates.received.some(({ path }) => path === "/install"),
    within: 500,
    async leave({ page }) {
      await press(page, "Cancel");
      await press(page, "Close");
    },
  },
  "as the battery runs low": {
    prepare: async () => ({ x: 750, y: 510 }),
    surprise: ({ robot }) => robot.promptLowPower(),
    harm: sent("request_enter_low_power"),
    within: 500,
    leave: ({ page }) => press(page, "Later"),
  },
};

for (const [name, { prepare, surprise, harm, within, leave }] of Object.entries(moments)) {
  test(`${name}: a second tap does nothing that was not meant`, async ({ page, robot }) => {
    test.slow();
    const app = { page, robot };
    await page.goto("/home");
    await expect(page.getByText("86%")).toBeVisible();
    for (const gap of [60, 180, 300, 500].filter((gap) => gap <= within)) {
      const { x, y } = await prepare(app);
      // The first one is meant.
      await page.waitForTimeout(500);
      if (surprise) await surprise(app);
      else await page.touchscreen.tap(x, y);
      await page.waitForTimeout(gap);
      await page.touchscreen.tap(x, y);
      await page.waitForTimeout(500);
      expect(await harm(app), `${gap} ms later`).toBe(false);
      await leave(app);
    }
  });
}
