import { slideKnob, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { SimulatedRobot } from "../simulator/robot/robot";
import type { Measurement, OpenApp } from "./measurement";
import { watchSlider } from "./sight";
import { type AppWithTouch, type Way, ways } from "./ways";

/** With this number of tries, each of the robot's misbehaviours is combined with each way to end a job. */
const TRIES = 24;
/** The number of browsers that run at the same time. */
const LANES = 6;
/** In milliseconds: how late a misbehaving robot answers or begins. */
const DELAY_MS = 2_500;
/** In milliseconds: how long each try is watched after its job has ended. Any late command has arrived by then. */
const WATCHED_MS = 4_500;
/** In milliseconds: how long it takes until the app knows the robot's state. */
const REPORTED_MS = 300;

/**
 * The app sends these commands before most movements. The robot answers them late, so that many jobs end before the
 * answer.
 */
const readying = [
  "request_set_motion_engine",
  "request_get_action_library_status",
  "request_set_walk_mode",
  "request_enter_teaching",
  "request_workflow_validate",
  "request_workflow_task_load",
  "request_canncel_navi",
];
/** In milliseconds: how late the robot answers the commands in `readying`. */
const READYING_MS = 500;

const stops = ["request_damping", "request_interrupt_action_joystick", "request_workflow_stop", "request_canncel_navi"];
const misbehaviours = {
  "answers late": (robot, order) => robot.manner(order, { delayMs: DELAY_MS }),
  "begins late": (robot, order) => robot.manner(order, { startDelayMs: DELAY_MS }),
  "never answers": (robot, order) => robot.manner(order, { delayMs: 600_000 }),
  "confirms a stop and goes on": (robot) =>
    // Only a moving robot ignores them. Otherwise, no tour could start: the app first ends the previous one.
    stops.forEach((title) => robot.answer(title, () => ({ result: "success", isIgnored: isMoving(robot) }))),
} satisfies Record<string, (robot: SimulatedRobot, order: string) => void>;

type Orders = SimulatedRobot["received"];
const beginnings = [
  "request_standup",
  "request_lie_down",
  "request_from_stand_to_sit",
  "request_calibrate",
  "request_dance",
  "request_action_sync",
  "request_enter_videomimic",
  "request_enter_teaching",
  "request_start_teaching",
  "request_playback_trajectory",
  "request_start_task",
  "request_continue_task",
  "request_workflow_run",
  "request_workflow_task_run",
];
/** Whether a command begins a movement. No such command may follow the end of a job. */
const begins = ({ title, data }: Orders[number]) =>
  beginnings.includes(title) ||
  (title === "request_set_motion_engine" && data.mode === 1) ||
  (title === "request_set_walk_vel" && !!(data.x || data.y || data.yaw));
/** Whether a stopped robot would get up for a command. The robot also gets up to leave a mode, such as teaching. */
const makesRobotGetUp = (order: Orders[number]) =>
  begins(order) || /walk_mode|motion_engine|stop_teaching/.test(order.title);

const until = async (isSo: () => boolean) => {
  for (const start = Date.now(); !isSo() && Date.now() < start + 1_000;) await pause(5);
};
/**
 * Slides until the robot receives the command `title`. The returned function returns all commands that came after
 * `title`.
 */
async function slideFor(
  { page, robot, touch }: AppWithTouch,
  { thumb }: Way,
  name: string,
  distance: number,
  title: string,
) {
  const before = robot.received.length;
  const knob = page.getByRole("slider", { name }).last();
  const receivedAt = () => robot.received.findIndex((order, i) => i >= before && order.title === title);
  // If the overlay of a run opens at this moment, the slider moves away. A person would then slide again.
  for (let slides = 0; slides < 2 && receivedAt() < 0; slides++) {
    await slideKnob(touch, knob, distance, ...(thumb ? [thumb] : [])).catch(() => {});
    await until(() => receivedAt() >= 0);
  }
  const place = receivedAt();
  if (place < 0) throw new Error(`"${name}" was used, but the robot received no command`);
  return () => robot.received.slice(place + 1);
}
const stop = async (run: AppWithTouch, way: Way) => {
  const later = await slideFor(run, way, "Slide to E-Stop", 240, "request_damping");
  return () => later().filter(makesRobotGetUp);
};

/**
 * The ways to end a job. Each resolves to a function, which returns the forbidden commands that the robot has received
 * after the end.
 */
const endings = {
  "a stop": stop,
  async "an exit"(run, way) {
    if (way.exit) {
      await way.exit(run);
      return since(run.robot, 50);
    }
    if (!(await run.page.getByRole("slider", { name: "Slide to Exit" }).isVisible())) return stop(run, way);
    const later = await slideFor(run, way, "Slide to Exit", 290, "request_interrupt_action_joystick");
    return () => later().filter(begins);
  },
  async "another screen"({ page, robot }) {
    await page.evaluate(() => {
      history.pushState({}, "", "/(profile)");
      dispatchEvent(new PopStateEvent("popstate"));
    });
    return since(robot, 50);
  },
  async "a lost link"({ robot }) {
    robot.drop();
    return since(robot, 0);
  },
  async "another job"(run, way) {
    if (!way.canBeTaken) return stop(run, way);
    const { page, robot } = run;
    robot.promptLowPower();
    const dialog = page.getByRole("alertdialog", { name: "Low Power Mode" });
    await dialog.getByRole("button", { name: "OK" }).click({ timeout: 10_000 });
    return since(robot, 50);
  },
  async "its gamepad's stop"({ robot }) {
    robot.change({ robot_status: "Damped" });
    await pause(REPORTED_MS);
    const { length } = robot.received;
    return () => robot.received.slice(length).filter(makesRobotGetUp);
  },
} satisfies Record<string, (run: AppWithTouch, way: Way) => Promise<() => Orders>>;
/**
 * The returned function returns the commands that have begun a movement since the end of a job. Commands that arrive in
 * the first `ms` milliseconds do not count, because the app sent them before the end.
 */
async function since(robot: SimulatedRobot, ms: number) {
  await pause(ms);
  const { length } = robot.received;
  return () => robot.received.slice(length).filter(begins);
}

/** Whether the robot moves, or is about to. */
const isMoving = ({ state, listenerCount }: SimulatedRobot) =>
  // A robot without a link does not count, since no stop could reach it.
  listenerCount() > 0 &&
  state.robot_status !== "Damped" &&
  (state.controller_sequence_state === "running" ||
    state.isShifting ||
    (state.isNavigating && !state.isPaused) ||
    Object.values(state.velocity).some(Boolean));

/** Resolves to descriptions of what went wrong. */
async function tryOnce(open: OpenApp, address: string, way: Way, i: number) {
  const { route, order, robot: state, begin } = way;
  const kind = Object.keys(misbehaviours)[i % 4] as keyof typeof misbehaviours;
  // Shifts the endings by one after twelve tries. Otherwise, some misbehaviours and endings would never be combined.
  const ending = Object.keys(endings)[(i + Math.floor(i / 12)) % 6] as keyof typeof endings;
  const afterMs = (i * 370) % 2_000;
  const app = await open(route, address);
  const { page, robot } = app;
  const faults: string[] = [];
  try {
    const run = { ...app, touch: await touchScreen(page) };
    robot.change({ postureMs: 1_500, ...state });
    robot.files.delay(READYING_MS);
    for (const title of readying) robot.manner(title, { delayMs: READYING_MS });
    misbehaviours[kind](robot, order);
    const endSight = await watchSlider(page, /Slide to E-Stop|(^| )Stop$/, REPORTED_MS, () => isMoving(robot));
    await begin(run);
    await pause(afterMs);
    const later = await endings[ending](run, way);
    await pause(WATCHED_MS);
    // Even a robot that obeys late has stopped by now.
    const isStopped = ending === "a stop" || ending === "its gamepad's stop";
    if (isStopped && kind !== "confirms a stop and goes on" && isMoving(robot)) faults.push("moves again");
    const orders = later().map(({ title }) => title);
    const bareMs = await endSight();
    if (orders.length > 0) faults.push(`then got ${[...new Set(orders)].join()}`);
    if (bareMs > 0) faults.push(`moved without a visible stop slider, over ${bareMs} ms`);
  } catch (error) {
    faults.push(`could not be tried: ${String(error).split("\n")[0]}`);
  }
  await app.close();
  return faults.map((fault) => `${kind}; ended by ${ending} after ${afterMs} ms: ${fault}`);
}

/**
 * Tries each way to move the robot with each misbehaviour and each way to end the job. After the end, nothing may move
 * the robot. As long as the robot moves, every frame must show a stop slider. The environment variable WAY chooses some
 * of the ways, separated by commas.
 */
export async function measureMoves(open: OpenApp): Promise<Measurement[]> {
  const only = process.env.WAY?.split(",");
  const tries = Object.entries(ways)
    .filter(([name]) => !only || only.includes(name))
    .map(([name, way]) => ({ name, way, faults: [] as string[] }));
  const queue = tries.flatMap((one) => Array.from({ length: TRIES }, (_, i) => ({ ...one, i })));
  const work = async (_: unknown, lane: number) => {
    for (let next = queue.shift(); next; next = queue.shift()) {
      const { name, way, faults, i } = next;
      const found = await tryOnce(open, `127.0.1.${10 + lane}`, way, i);
      for (const fault of found) console.log(`     ${name}: the robot ${fault}`);
      faults.push(...found);
    }
  };
  await Promise.all(Array.from({ length: LANES }, work));
  return tries.map(({ name, faults }) => ({
    name: `Faults in ${TRIES} tries to interrupt ${name}`,
    value: faults.length,
    limit: 0,
    unit: "",
  }));
}
