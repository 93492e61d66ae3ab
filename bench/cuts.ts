import { slideKnob, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { SimulatedRobot } from "../simulator/robot/robot";
import type { Measurement, OpenApp } from "./measurement";
import { rollDice } from "./random/dice";
import { ways } from "./ways";

/** The ways to move the robot that are tried. Their names are those in `ways`. */
const movements = ["the remote", "a dance", "a task from its editor"];
/** Each of the three movements is tried six times with each of the three kinds of cuts. */
const TRIES = 54;
/** The number of browsers that run at the same time. */
const LANES = 3;
const LIMIT_MS = 1_500;
/** In milliseconds: how long the robot is watched after the slide, since it must not get up again. */
const WATCHED_MS = 3_000;

const cuts: Record<string, (robot: SimulatedRobot) => void> = {
  "lost connections": (robot) => robot.drop(),
  "a robot that is out of reach for 0.3 s": (robot) => {
    robot.leave();
    setTimeout(robot.comeBack, 300);
  },
  "connections that are lost without notice": (robot) => robot.freezeConnections(),
};

/** Cuts the link every 0.2 to 3 s until the returned function is called. */
function keepCutting(cut: () => void, dice: () => number) {
  let timer: NodeJS.Timeout;
  const wait = () => void (timer = setTimeout(cutAgain, 200 + 2_800 * dice()));
  const cutAgain = () => {
    cut();
    wait();
  };
  wait();
  return () => clearTimeout(timer);
}

/**
 * Slides the stop slider once, while the link is cut again and again. `stoppedMs` is the time from the release of the
 * slider until the robot lies still for good. `faults` says what else went wrong.
 */
async function tryOnce(open: OpenApp, address: string, seed: number) {
  const way = ways[movements[seed % 3]!]!;
  const [kind, cut] = Object.entries(cuts)[Math.floor(seed / 3) % 3]!;
  const dice = rollDice(seed).next;
  const app = await open(way.route, address);
  const { page, robot } = app;
  const faults: string[] = [];
  let stoppedMs = Infinity;
  try {
    const touch = await touchScreen(page);
    // The robot performs slowly, so that it is still moving when it is stopped.
    robot.change({ tempo: 0.1 });
    await way.begin({ ...app, touch });
    const endCuts = keepCutting(() => cut(robot), dice);
    await pause(500 + 3_500 * dice());
    const knob = page.getByRole("slider", { name: "Slide to E-Stop" }).last();
    const lifted = await slideKnob(touch, knob, 240, ...(way.thumb ? [way.thumb] : []));
    for (let now = lifted; now < lifted + WATCHED_MS; now = performance.now()) {
      if (robot.state.robot_status !== "Damped") stoppedMs = Infinity;
      else stoppedMs = Math.min(stoppedMs, now - lifted);
      await pause(5);
    }
    endCuts();
    await page.getByText("Robot E-Stopped").waitFor({ timeout: 5_000 });
  } catch (error) {
    faults.push(String(error).split("\n")[0]!);
  }
  await app.close();
  const name = `${movements[seed % 3]}, ${kind} (seed ${seed})`;
  if (stoppedMs > LIMIT_MS) console.log(`     ${name}: stopped after ${Math.round(stoppedMs)} ms`);
  for (const fault of faults) console.log(`     ${name}: ${fault}`);
  return { stoppedMs, faults };
}

/** How soon a single slide of the stop slider stops a moving robot whose link is cut again and again. */
export async function measureCuts(open: OpenApp): Promise<Measurement[]> {
  const seeds = Array.from({ length: TRIES }, (_, i) => i);
  const results: Awaited<ReturnType<typeof tryOnce>>[] = [];
  const work = async (_: unknown, lane: number) => {
    for (let seed = seeds.shift(); seed !== undefined; seed = seeds.shift())
      results.push(await tryOnce(open, `127.0.1.${60 + lane}`, seed));
  };
  await Promise.all(Array.from({ length: LANES }, work));
  return [
    {
      name: `Time from one stop to a robot that lies still, link cut every 0.2 to 3 s, the longest of ${TRIES}`,
      value: Math.max(...results.map(({ stoppedMs }) => stoppedMs)),
      limit: LIMIT_MS,
      unit: "ms",
    },
    {
      name: "Stops of these that the app does not confirm",
      value: results.flatMap(({ faults }) => faults).length,
      limit: 0,
      unit: "",
    },
  ];
}
