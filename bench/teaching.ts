import type { Page } from "@playwright/test";

import { press } from "../e2e/steps";
import { slideKnob, type Touch, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { Figure, Open, OpenedApp } from "./figure";
import { stop } from "./tasks";

const endings: ((app: OpenedApp, touch: Touch) => Promise<unknown>)[] = [
  stop,
  async ({ page, robot }, touch) => {
    const before = robot.received.length;
    await slideKnob(touch, page.getByRole("slider", { name: "Slide to Exit" }), 290);
    const isTold = () =>
      robot.received.slice(before).some(({ title }) => title === "request_interrupt_action_joystick");
    while (!isTold()) await pause(5);
  },
  async ({ robot }) => robot.drop(),
  async ({ page }) => void (await page.goBack()),
];

/** Whether a robot that still gets ready to try a recording performs it after a stop, an exit, a lost link or a leave. */
export async function measureTeaching(open: Open): Promise<Figure[]> {
  const app = await open("/(creation)");
  const { page, robot, close } = app;
  const touch = await touchScreen(page);
  robot.change({ leavesTeaching: true });
  let played = 0;
  for (let i = 0; i < 20; i++) {
    robot.recover("request_enter_teaching");
    robot.change({ robot_status: "Walk", postureMs: 100 });
    if (i % endings.length === 0) await teach(page);
    robot.change({ postureMs: 500 });
    robot.manner("request_enter_teaching", { delayMs: 300 });
    await press(page, "Try on Robot");
    await press(page, "Confirm");
    await page.getByRole("slider", { name: "Slide to Exit" }).waitFor();
    await pause(i * 50);
    await endings[i % endings.length]!(app, touch);
    const before = robot.received.length;
    await pause(1_500);
    if (robot.received.slice(before).some(({ title }) => title === "request_playback_trajectory")) played++;
    if (endings[i % endings.length] === stop) await press(page, "Cancel");
    // Whoever leaves has the robot led out first; the next trial would only wait for that.
    if (i % endings.length === 3) while (robot.state.robot_status !== "Walk") await pause(20);
  }
  await close();
  return [
    { name: "Recordings played after a stop, an exit, a drop or a leave, of 20", value: played, limit: 0, unit: "" },
  ];
}

async function teach(page: Page) {
  await press(page, "Motion Teaching");
  await press(page, "Start Teaching");
  await press(page, "Record");
  await page.getByText("Frame saved").waitFor();
  await press(page, "Finish");
  await press(page, "Confirm");
  await page.getByText("Teaching recording completed").waitFor();
}
