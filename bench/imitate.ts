import type { Page } from "@playwright/test";

import { playersNow, watchPlayers } from "../e2e/players";
import { press } from "../e2e/steps";
import { slide, type Touch, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { Figure, Open, OpenedApp } from "./figure";

/** Whether a trial that has ended begins after all, and how many players a long list of tasks holds. */
export async function measureImitation(open: Open): Promise<Figure[]> {
  return [await measureTrials(open), await measurePlayers(open)];
}

const skipNotice = (page: Page) => page.addInitScript(() => localStorage.setItem("skip_imitate_notice", "true"));

async function enter(page: Page) {
  await page.getByRole("button", { name: "Create" }).click();
  await page.getByRole("button", { name: "Video to Motion" }).first().click();
}

type End = (app: OpenedApp, touch: Touch) => Promise<unknown>;
const ends: End[] = [
  (_, touch) => slide(touch, { x: 1041, y: 44, id: 1 }, 220),
  (_, touch) => slide(touch, { x: 665, y: 493, id: 1 }, 290),
  async ({ robot }) => robot.drop(),
  ({ page }) => page.goBack(),
];

/** At changing moments between the user's yes and the robot's first steps. */
async function measureTrials(open: Open): Promise<Figure> {
  const app = await open();
  const { page, robot, close } = app;
  await skipNotice(page);
  await page.reload();
  const touch = await touchScreen(page);
  robot.files.delay(150);
  for (const title of ["enter_videomimic", "damping", "interrupt_action_joystick"])
    robot.manner(`request_${title}`, { delayMs: 150 });
  let begun = 0;
  for (let i = 0; i < 20; i++) {
    await page.getByText("86%").waitFor();
    await enter(page);
    await press(page, "Try on Robot");
    await press(page, "OK");
    await page.getByText("Slide to Exit").waitFor();
    await pause(i * 35);
    await ends[i % 4]!(app, touch);
    // What was sent before may still be on its way.
    await pause(10);
    const before = robot.received.length;
    await pause(1_200);
    if (robot.received.slice(before).some(({ title }) => title === "request_enter_videomimic")) begun++;
    robot.change({ robot_status: "Walk", controller_sequence_state: "" });
    await page.goto(new URL("/home", page.url()).href);
  }
  await close();
  return { name: "Motions that began after their trial had ended, of 20", value: begun, limit: 0, unit: "" };
}

async function measurePlayers(open: Open): Promise<Figure> {
  const { page, cloud, close } = await open();
  const { tasks } = cloud.mimora;
  const [done] = tasks;
  for (let i = tasks.size; i < 100; i++)
    tasks.add({ ...done!, id: `copy-${i}`, name: `Copy${i}`, addresses: undefined });
  await watchPlayers(page);
  await skipNotice(page);
  await page.goto(new URL("/imitate", page.url()).href);
  await page.getByText("Copy99").waitFor();
  await page.mouse.move(200, 600);
  let most = 0;
  for (let i = 0; i < 60; i++) {
    await page.mouse.wheel(0, 200);
    await pause(50);
    most = Math.max(most, (await playersNow(page)).length);
  }
  await page.getByText("HelloAll").waitFor();
  await close();
  return { name: "Players of a list of 100 finished tasks, at most", value: most, limit: 20, unit: "" };
}
