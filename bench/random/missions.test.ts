import { expect, test } from "vitest";

import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { robotNow } from "@/robot-link";

import { rollDice } from "./dice";
import { type RandomEvent, eventsOf } from "./events";
import { openScene } from "./scene";

/**
 * In milliseconds: how long the app may take to notice that the robot moves, and to show a stop slider. The app polls
 * every 2 s for missions that others start, and the answer may come 2.5 s late.
 */
const GRACE_MS = { user: 500, others: 5_000 };

/** How the robot carries out one of the commands. */
const manners = {
  "at once": () => ({}),
  "but answers late": (delayMs: number) => ({ delayMs }),
  late: (startDelayMs: number) => ({ startDelayMs }),
  "but never answers": () => ({ delayMs: 600_000 }),
};
const commands = ["workflow_task_run", "workflow_stop", "start_task", "canncel_navi", "pause_task"];
/** The robot always answers these polls, perhaps late. Otherwise, the app could not know what others have started. */
const polls = ["workflow_state", "system_status"];

const seeds: string[] = process.env.SEEDS!.split(",");
/**
 * Each test plays a random sequence: a mission starts, and then three other events happen. In the end, the robot must
 * not move if a stop or an exit forbids it. Whenever the robot moves, there must be a stop slider.
 */
test.each(seeds)("seed %s", async (seed) => {
  const { next, pick } = rollDice(Number(seed));
  const scene = await openScene(seed);
  const { robot, isDown, isMoving } = scene;

  const command = pick([...commands, ...polls]);
  const possible = Object.keys(manners).slice(0, polls.includes(command) ? -1 : undefined);
  const manner = pick(possible) as keyof typeof manners;
  robot.manner(`request_${command}`, manners[manner](pick([700, 2_500])));
  const story = [`The robot obeys ${command} ${manner}`];

  const faults = new Set<string>();
  /** What the robot must not do in the end. */
  let forbidden = "nothing" as "nothing" | "to move" | "to get up";
  let graceMs = GRACE_MS.user;
  /** The time at which the app knows everything that others have started. */
  let knownAt = 0;
  const spend = async (ms: number) => {
    if ((await scene.spend(ms)) > graceMs) faults.add("moves without a stop slider");
  };
  function happen(events: Record<string, RandomEvent>) {
    const names = Object.keys(events);
    // If this event is not possible, the next one in the list happens instead. Another random choice would change all
    // later ones.
    let i = names.indexOf(pick(names));
    while (events[names[i]!]!.isPossible?.() === false) i = (i + 1) % names.length;
    const name = names[i]!;
    const { act, startsFor, ends } = events[name]!;
    story.push(name);
    act();
    if (startsFor) {
      graceMs = Math.max(graceMs, GRACE_MS[startsFor]);
      if (startsFor === "others") knownAt = performance.now() + GRACE_MS.others;
      forbidden = "nothing";
    } else if (ends === "stop") forbidden = "to get up";
    // The app can only end missions that it knows, and only while it has a link to the robot.
    else if (ends && forbidden === "nothing" && performance.now() > knownAt && robotNow().isConnected)
      forbidden = "to move";
    else if (forbidden === "to get up" && !isDown()) forbidden = "to move";
  }

  const { starts, all } = eventsOf(scene, pick(["The long way", "Welcome the guests", "New Year", "Shop opening"]));
  happen(starts);
  for (let i = 0; i < 3; i++) {
    const ms = Math.round(next() * 3_000);
    story.push(`${ms} ms later`);
    await spend(ms);
    happen(all);
  }
  robot.recover(`request_${command}`);
  await spend(14_000);
  if (forbidden !== "nothing" && isMoving()) faults.add("moves again");
  if (forbidden === "to get up" && !isDown()) faults.add(`gets up: ${robot.state.robot_status}`);

  scene.tour.stop();
  void stopRobot();
  await spend(12_000);
  if (scene.hasStopSlider()) faults.add("keeps its stop slider");
  await scene.close();
  expect([...faults], story.join(", ")).toEqual([]);
});
