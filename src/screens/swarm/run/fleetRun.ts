import { createFlow, type Step } from "@/core/flow";
import { until } from "@/core/until";

import { dedupeLanDevicesByAccid, robotIdAt } from "../fleet/useLanDeviceStore";
import { controlRobot } from "./controlRobot";
import { type StartCommand, startCommandOf, type WorkToStart } from "./startCommand";
import { isAtRest, isMoving, type StartedRobot, useStartedRobots } from "./startedRobots";
import { useFleetRun } from "./useFleetRun";

/**
 * In milliseconds: how long the exit slider waits until all robots are at rest. After that, the user can use it again.
 * Robots that still perform get the exit again in any case.
 */
const EXIT_MS = 8_000;

const running = createFlow();
/** One flow for each robot, by its id. A robot that was lost in an earlier run may still be performing. */
const controls = new Map<string, ReturnType<typeof createFlow>>();

function control(robot: StartedRobot, start?: StartCommand) {
  const flow = controls.get(robot.accid) ?? createFlow();
  controls.set(robot.accid, flow);
  flow.run(controlRobot, robot, start);
}

/** Starts a task's work on these robots, and on no others. They have just passed the checks. */
export function startFleetRun(task: WorkToStart | undefined, ips: string[]) {
  const start = startCommandOf(task);
  if (typeof start === "string") return useFleetRun.setState({ phase: start, accids: [] });
  const started = ips.map((ip): StartedRobot => ({ ip, accid: robotIdAt(ip), state: "moving" }));
  const robots = dedupeLanDevicesByAccid(started);
  const accids = robots.map(({ accid }) => accid);
  const others = useStartedRobots
    .getState()
    .robots.filter((robot) => !isAtRest(robot) && !accids.includes(robot.accid));
  useStartedRobots.setState({ robots: [...others, ...robots] });
  useFleetRun.setState({ phase: "running", accids });
  // All robots get the command before the app waits for an answer, so that they start together.
  for (const robot of robots) control(robot, start);
  running.run(waitForEnd);
}

async function waitForEnd(step: Step) {
  const { accids, exits } = useFleetRun.getState();
  const current = () => useStartedRobots.getState().robots.filter(({ accid }) => accids.includes(accid));
  await step(until(useStartedRobots, () => !current().some(isMoving)));
  const robots = current();
  const isEndedByUser = useFleetRun.getState().exits > exits && robots.every(isAtRest);
  const isDone = robots.length > 0 && robots.every(({ state }) => state === "done");
  const phase = isEndedByUser ? "none" : isDone ? "completed" : "failed";
  if (phase === "failed") console.warn("[SwarmRunning] execute failed:", robots);
  useFleetRun.setState({ phase });
}

/** Ends the performance of all robots that this app has started. Rejects if one of them may still be moving. */
export async function interruptSwarmAction() {
  useFleetRun.setState(({ exits }) => ({ exits: exits + 1 }));
  if (await until(useStartedRobots, ({ robots }) => !robots.some(isMoving), EXIT_MS)) return;
  console.warn("[swarm] interrupt failed:", useStartedRobots.getState().robots);
  throw new Error("interrupt swarm action failed");
}

/** After a restart of the app, looks for the robots that may still perform. */
export async function watchStartedRobots() {
  await until(useStartedRobots, ({ _hasHydrated }) => _hasHydrated);
  for (const robot of useStartedRobots.getState().robots) control(robot);
}
