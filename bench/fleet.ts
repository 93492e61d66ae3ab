import type { Page } from "@playwright/test";

import { press } from "../e2e/steps";
import { slide, type Touch, touchScreen } from "../e2e/touchScreen";
import { type Fleet, startFleet } from "../simulator/fleet";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";
import { measureSliderVisibility } from "./fleetSight";
import { percentile } from "./percentile";

const ROBOTS = 20;
const TRIES = 20;
/** Presses a button that may already be gone. */
const tryToPress = (page: Page, name: string) =>
  page
    .getByRole("button", { name, exact: true })
    .click({ timeout: 600 })
    .catch(() => {});
const knob = { x: 659, y: 483, id: 1 };
const slideToExit = (touch: Touch) => slide(touch, knob, 280);

/**
 * Whether twenty robots start and stop together, and only when they should, while each of them reports ten times a
 * second.
 */
export async function measureFleet(open: OpenApp): Promise<Measurement[]> {
  const app = await open("/(swarm)");
  const { page, cloud } = app;
  const fleet = await startFleet(cloud, { count: ROBOTS });
  // With ids of the same product line, all robots know the same dances.
  fleet.robots.forEach((robot, i) => robot.change({ accid: `HU_Q73_01_${100 + i}` }));
  let turn = 0;
  const reporting = setInterval(() => fleet.robots[turn++ % ROBOTS]!.change({}), 100 / ROBOTS);
  const touch = await touchScreen(page);
  await openTask(page, fleet);
  const measurements = [
    ...(await measureTogether(page, fleet, touch)),
    await measureBadMoments(page, fleet, touch),
    await measureSliderVisibility(page, fleet, TRIES, async (afterMs) => {
      await toRobots(page);
      await run(page);
      await page.getByRole("slider", { name: "Slide to Exit" }).waitFor();
      await pause(afterMs);
      await slideToExit(touch);
    }),
  ];
  clearInterval(reporting);
  await app.close();
  fleet.stop();
  return measurements;
}

/** Stores a task for all robots except one, and opens the list in which these robots are selected. */
async function openTask(page: Page, { robots }: Fleet) {
  const devices = robots.slice(0, -1).map(({ state }) => state.accid);
  const work = { workId: "dance:d", workName: "D", workMapping: "disco_fever", workSource: "official_dance" };
  const task = { id: "t1", name: "Gala", ...work, devices, createdAt: "", updatedAt: "" };
  const text = JSON.stringify({ state: { tasks: [task] } });
  await page.evaluate((stored) => localStorage.setItem("swarm-task-storage", stored), text);
  await page.goto(new URL("/(swarm)/swarmTaskList", page.url()).href);
  await toRobots(page);
}
/** Returns to the list of robots, from any screen on which a try may have ended. */
async function toRobots(page: Page) {
  const ready = page.getByText(`Select robots to run the task (${ROBOTS - 1})`).filter({ visible: true });
  const isThere = async (name: string) => (await page.getByRole("button", { name, exact: true }).count()) > 0;
  while ((await ready.count()) === 0) {
    if (await page.getByText("Loading", { exact: true }).isVisible()) await pause(100);
    else if (await isThere("OK")) await press(page, "OK");
    else if (await isThere("Refresh")) await press(page, "Refresh");
    else if (await isThere("Execute")) await press(page, "Execute");
    await pause(300);
  }
}
async function run(page: Page) {
  await press(page, "Execute");
  await press(page, "Confirm & Execute");
}

/** Records when a command arrives at each robot, in the order of arrival. */
function listen({ robots }: Fleet, title: string, answer?: object) {
  const arrivals: number[] = [];
  for (const robot of robots) {
    robot.answer(title, () => {
      arrivals.push(performance.now());
      return answer;
    });
  }
  return arrivals;
}

async function measureTogether(page: Page, fleet: Fleet, touch: Touch): Promise<Measurement[]> {
  const starts = listen(fleet, "request_dance");
  const stops = listen(fleet, "request_interrupt_action_joystick", { result: "success" });
  const spreads: Record<"start" | "stop" | "slide", number[]> = { start: [], stop: [], slide: [] };
  for (let i = 0; i < TRIES; i++) {
    starts.length = stops.length = 0;
    await toRobots(page);
    await run(page);
    while (starts.length < ROBOTS - 1) await pause(10);
    await pause(400);
    const up = await slideToExit(touch);
    while (stops.length < ROBOTS - 1) await pause(10);
    spreads.start.push(starts.at(-1)! - starts[0]!);
    spreads.stop.push(stops.at(-1)! - stops[0]!);
    spreads.slide.push(stops[0]! - up);
  }
  for (const robot of fleet.robots) {
    robot.recover("request_dance");
    robot.recover("request_interrupt_action_joystick");
  }
  const measurement = (name: string, values: number[]) => ({
    name,
    value: percentile(values, 0.95),
    limit: 50,
    unit: "ms",
  });
  return [
    measurement("Time between the first and the last robot's start, 95 %", spreads.start),
    measurement("Time between the first and the last robot's stop command, 95 %", spreads.stop),
    measurement("Time from the release of the exit slider to the first stop command, 95 %", spreads.slide),
  ];
}

/** Cancels, leaves, refreshes and exits at different moments, sometimes with robots that lose their connection. */
async function measureBadMoments(page: Page, fleet: Fleet, touch: Touch): Promise<Measurement> {
  const { robots } = fleet;
  const started = () =>
    robots.flatMap(({ received }) => received.filter(({ title }) => title === "request_dance")).length;
  const areDancing = () => robots.some(({ state }) => state.controller_sequence_state === "running");
  const slider = page.getByRole("slider", { name: "Slide to Exit" });
  const cancels = [
    () => tryToPress(page, "Cancel run"),
    () => page.goBack(),
    async () => {
      await tryToPress(page, "Cancel run");
      await tryToPress(page, "Refresh");
    },
  ];
  let faults = 0;
  for (let i = 0; i < TRIES; i++) {
    await toRobots(page);
    for (const robot of robots) {
      robot.change({ robot_status: "Walk" });
      robot.received.length = 0;
    }
    await run(page);
    await pause(i * 50);
    // Three of five tries cancel the run. Two wait for the exit slider. In the fifth try, three robots lose their link.
    const cancel = cancels[i % 5];
    await cancel?.();
    if (i % 5 === 4) robots.slice(0, 3).forEach((robot) => robot.drop());
    // If the try was too late to cancel the run, the app shows an exit slider.
    if (!cancel || (await slider.isVisible())) {
      await slider.waitFor({ timeout: 5_000 }).catch(() => {});
      await pause(100);
      if (await slider.isVisible()) await slideToExit(touch);
      await slider.waitFor({ state: "hidden", timeout: 15_000 });
    }
    const before = started();
    await pause(1_500);
    const isUnasked = robots.at(-1)!.received.some(({ title }) => title === "request_dance");
    if (isUnasked || started() > before || areDancing()) faults++;
    await page.getByText("Loading", { exact: true }).waitFor({ state: "hidden" });
  }
  return {
    name: "Fleets, of 20, that danced without being asked, or continued after an exit",
    value: faults,
    limit: 0,
    unit: "",
  };
}
