import { expect, type Locator, type Page } from "@playwright/test";

import type { SimulatedRobot } from "../simulator/robot/robot";
import { press, stopClock } from "./steps";
import { test } from "./test";
import { slideKnob, stopSlider, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

type App = { page: Page; robot: SimulatedRobot };
type Moment = {
  /** The state that the robot reports when the app starts. */
  status?: string;
  /** Opens the first screen, and resolves to the position of the button. */
  prepare: (app: App) => Promise<{ x: number; y: number }>;
  /** What appears under the finger. */
  next: (page: Page) => Locator;
  /** Makes the next view appear by itself, instead of after the first tap. */
  surprise?: (app: App) => unknown;
  /** Whether the second tap has done harm. */
  harm: (app: App) => unknown;
  /** In milliseconds: the longest time between the appearance of `next` and the second tap. */
  longestGapMs: number;
  /** Returns to the first screen. */
  leave: (app: App) => Promise<unknown>;
};

const sent = (title: string) => (app: App) => app.robot.received.some((request) => request.title === title);
const lying = (page: Page) => page.getByRole("radio", { name: "Lying Startup" });

const moments: Record<string, Moment> = {
  "from the choice of a posture to its guide": {
    status: "LieDown",
    async prepare({ page }) {
      await press(page, "Remote");
      await lying(page).click();
      // This position is on the OK button, and also on the guide's button.
      return { x: 700, y: 710 };
    },
    next: (page) => page.getByRole("button", { name: "Start", exact: true }),
    harm: sent("request_standup"),
    longestGapMs: 500,
    leave: ({ page }) => press(page, "Lying Startup"),
  },
  "from the stop slider to the choice of a posture": {
    async prepare({ page, robot }) {
      robot.change({ robot_status: "Walk" });
      await expect(page.getByRole("slider")).toBeVisible();
      await slideKnob(await touchScreen(page), stopSlider(page), 220);
      await page.getByRole("button", { name: "Release and Restart" }).click({ trial: true });
      return { x: 790, y: 535 };
    },
    next: lying,
    harm: ({ page }) => lying(page).isChecked(),
    longestGapMs: 300,
    leave: ({ page }) => press(page, "Cancel"),
  },
  "from the status to the installation": {
    status: "Damped",
    async prepare({ page, robot }) {
      robot.updates.pace.downloadMs = 0;
      await press(page, "Robot Status");
      const install = page.getByRole("button", { name: "Install", exact: true });
      const upgrade = page.getByRole("button", { name: "Upgrade", exact: true });
      await expect(install.or(upgrade)).toBeVisible();
      if (await upgrade.isVisible()) {
        await upgrade.click();
        await press(page, "Download package now");
        await press(page, "Later");
      }
      await install.click({ trial: true });
      const { x, y } = (await install.boundingBox())!;
      return { x: x + 20, y: y + 14 };
    },
    next: (page) => page.getByRole("button", { name: "Confirm Installation" }),
    harm: ({ robot }) => robot.updates.received.some(({ path }) => path === "/install"),
    longestGapMs: 500,
    async leave({ page }) {
      await press(page, "Cancel");
      await page.getByRole("button", { name: "Close" }).first().click();
    },
  },
  "from one page to the next": {
    async prepare({ page }) {
      await press(page, "Me");
      await page.getByRole("button", { name: "Account & Security" }).click({ trial: true });
      // This is the lower edge of the button. The next page has its button for deleting the account there.
      return { x: 640, y: 354 };
    },
    next: (page) => page.getByRole("button", { name: "Delete account" }),
    harm: ({ page }) => page.url().includes("AccountCancellation"),
    longestGapMs: 300,
    async leave({ page }) {
      await press(page, "Account & Security");
      await press(page, "Me");
    },
  },
  "as the battery runs low": {
    prepare: async () => ({ x: 750, y: 510 }),
    next: (page) => page.getByText("Low Power Mode"),
    surprise: ({ robot }) => robot.promptLowPower(),
    harm: sent("request_enter_low_power"),
    longestGapMs: 500,
    leave: ({ page }) => press(page, "Later"),
  },
};

for (const [name, { status = "Walk", prepare, next, surprise, harm, longestGapMs, leave }] of Object.entries(moments)) {
  test(`${name}: a second tap has no unwanted effect`, async ({ page, robot }) => {
    const app = { page, robot };
    robot.change({ robot_status: status });
    await page.clock.install();
    await page.goto("/home");
    await expect(page.getByText("86%")).toBeVisible();
    for (const gap of [60, 180, 300, 500].filter((gap) => gap <= longestGapMs)) {
      const { x, y } = await prepare(app);
      await stopClock(page);
      if (surprise) await surprise(app);
      // This is a click, since a busy browser may take a tap for a long touch, which presses nothing.
      else await page.mouse.click(x, y);
      await expect(async () => {
        await page.clock.runFor(10);
        expect(await next(page).isVisible()).toBe(true);
      }).toPass({ intervals: [10] });
      await page.clock.runFor(gap);
      await page.mouse.click(x, y);
      await page.clock.resume();
      await page.waitForTimeout(500);
      expect(await harm(app), `${gap} ms later`).toBe(false);
      await leave(app);
      // The dialog for the posture ignores its OK button for two seconds after each press.
      await page.clock.fastForward(2_000);
    }
  });
}

test("a dialog that is fading out does not block the stop slider", async ({ page, robot }) => {
  await page.clock.install();
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  const touch = await touchScreen(page);
  await press(page, "Robot Status");
  const close = page.getByRole("button", { name: "Close" }).last();
  await close.click({ trial: true });
  // With the clock stopped, the dialog stays half faded.
  await stopClock(page);
  await close.click();
  await slideKnob(touch, stopSlider(page), 220);
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
});
