import { press } from "../e2e/steps";
import { slide, type Touch, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";
import { finger, moveFor } from "./fingers";
import { countFrames } from "./frames";
import { percentile } from "./percentile";

const longTask = `/SmartTask?mode=edit&href=${encodeURIComponent("The long way")}`;

/** How smoothly a long task can be moved and zoomed, and how soon a task is stopped. */
export async function measureTasks(open: OpenApp): Promise<Measurement[]> {
  return [await measureCanvas(open), await measureStops(open)];
}

async function measureCanvas(open: OpenApp): Promise<Measurement> {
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
    name: "Frame rate while a task of 100 steps is moved and zoomed, CPU slowed 4 times",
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

/** The stop fails each time, so that the task continues and can be stopped again. */
async function measureStops(open: OpenApp): Promise<Measurement> {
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
    name: "Time from the release of the stop slider to the stop command during a task, 95 %",
    value: percentile(delays, 0.95),
    limit: 50,
    unit: "ms",
  };
}
