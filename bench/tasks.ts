import { press } from "../e2e/steps";
import { slide, slideKnob, type Touch, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { Figure, Open, OpenedApp } from "./figure";
import { finger, moveFor } from "./fingers";
import { countFrames } from "./frames";
import { share } from "./share";

const longTask = `/SmartTask?mode=edit&href=${encodeURIComponent("The long way")}`;

/** How smoothly a long task moves under the fingers, and whether a stop is one while a task begins or runs. */
export async function measureTasks(open: Open): Promise<Figure[]> {
  return [await measureCanvas(open), await measureStops(open), await measureBeginnings(open)];
}

async function measureCanvas(open: Open): Promise<Figure> {
  const { page, slowDown, close } = await open(longTask);
  const touch = await touchScreen(page);
  await page.getByText("Manual Trigger").waitFor();
  await pause(1_000);
  await slowDown(4);
  let slowest = Infinity;
  for (const move of [drag, pinch, fling]) {
    const frames = countFrames(page, 3);
    await move(touch);
    slowest = Math.min(slowest, await frames);
  }
  await close();
  return {
    name: "Frames of a task of 100 steps under the fingers, CPU slowed 4 times",
    value: slowest,
    limit: 50,
    isAtLeast: true,
    unit: "fps",
  };
}

async function drag(touch: Touch) {
  await touch("touchStart", finger(1, 300, 700));
  await moveFor(3_000, (at) => touch("touchMove", finger(1, 300, 450 + 250 * Math.cos(at / 400))));
  await touch("touchEnd");
}
async function pinch(touch: Touch) {
  const fingers = (apart: number) => [finger(1, 300, 450 - apart), finger(2, 300, 450 + apart)];
  await touch("touchStart", ...fingers(200));
  await moveFor(3_000, (at) => touch("touchMove", ...fingers(120 + 80 * Math.cos(at / 400))));
  await touch("touchEnd");
}
async function fling(touch: Touch) {
  await touch("touchStart", finger(1, 300, 750));
  for (let y = 750; y > 200; y -= 50) await touch("touchMove", finger(1, 300, y));
  await touch("touchEnd");
}

/** The stop fails each time, so that the task goes on and can be stopped again. */
async function measureStops(open: Open): Promise<Figure> {
  const { page, robot, close } = await open(longTask);
  const touch = await touchScreen(page);
  let stoppedAt = Infinity;
  robot.answer("request_damping", () => {
    stoppedAt = performance.now();
    return { result: "fail" };
  });
  robot.answer("request_workflow_stop", { result: "fail" });
  await press(page, "Try on Robot");
  await press(page, "Start Now");
  await page.getByText("Task triggered").waitFor();
  const delays: number[] = [];
  for (let i = 0; i < 20; i++) {
    stoppedAt = Infinity;
    const up = await slide(touch, finger(1, 1041, 44), 220);
    await page.getByText("Failed to activate E-Stop").waitFor();
    await pause(300);
    delays.push(stoppedAt - up);
  }
  await close();
  return {
    name: "From the slider's release to the stop of a followed task, 95 %",
    value: share(delays, 0.95),
    limit: 50,
    unit: "ms",
  };
}

/** At changing moments between the user's yes and the robot's answer, by turns a stop and a leave. */
async function measureBeginnings(open: Open): Promise<Figure> {
  const app = await open("/(console)");
  const { page, robot, close } = app;
  const touch = await touchScreen(page);
  for (const title of ["task_load", "task_run"]) robot.manner(`request_workflow_${title}`, { delayMs: 300 });
  robot.manner("request_set_walk_mode", { delayMs: 300 });
  let begun = 0;
  for (let i = 0; i < 20; i++) {
    robot.change({ robot_status: "IkStand" });
    await page.getByRole("tab", { name: "Automations" }).click();
    await press(page, "Trigger Manually");
    await press(page, "OK");
    await pause(i * 45);
    const isStop = i % 2 === 0;
    if (isStop) await stop(app, touch);
    else await page.getByRole("tab", { name: "Library" }).click();
    const before = robot.received.length;
    await pause(1_200);
    const after = robot.received.slice(before).map(({ title }) => title);
    const { x, y, yaw } = robot.state.velocity;
    if (x || y || yaw || after.some((title) => /set_walk_mode|task_run/.test(title))) begun++;
    if (isStop) await press(page, "Cancel");
  }
  await close();
  return { name: "Tasks that began after a stop or a leave, of 20", value: begun, limit: 0, unit: "" };
}

/** Slides the stop on the screen, and waits until the robot lies still. */
export async function stop({ page, robot }: OpenedApp, touch: Touch) {
  // While a dialog closes, there is one over the screen's own.
  await slideKnob(touch, page.getByRole("slider", { name: "Slide to E-Stop" }).last(), 260);
  while (robot.state.robot_status !== "Damped") await pause(10);
}
