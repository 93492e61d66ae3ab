import { vi } from "vitest";

import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { useMoving } from "@/robot-link/linkEnd";
import { createRouteRun } from "@/screens/map/route-run/createRouteRun";
import { watchForTours } from "@/screens/map/route-run/watchForTours";
import { watchForTasks } from "@/screens/smart-task/robot/watchForTasks";

import { startRobot } from "../../simulator/robot/robot";
import { pass, TICK_MS } from "../../vitest.pass";

vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "Date", "performance"] });
// The robot's delays make the app log thousands of warnings.
Object.assign(console, { log() {}, warn() {} });
watchForTasks();
watchForTours();

async function passUntil(isReached: () => boolean) {
  while (!isReached()) await pass(TICK_MS);
}

/** An IP address, since looking up a name takes real time. */
const address = "127.0.0.1";

export type Scene = Awaited<ReturnType<typeof openScene>>;

/** Connects the app to a new robot, and opens the screen of a tour, which the robot is ready to start. */
export async function openScene(seed: string) {
  const robot = await startRobot(address, 0);
  // Each scene has a robot with another id, so that the app uses nothing that it remembers of the previous robot.
  robot.change({ accid: `HU_Q73_01_${seed}`, interact_guidance_mode: true });
  link.connect(`ws://${address}:${robot.port}`);
  await passUntil(() => robotNow().robotStatus === "Walk");
  const tour = createRouteRun("Short visit", "City Museum, floor 1");
  const leaveTour = tour.follow(() => {});
  const tourStage = () => tour.store.getState().stage;
  await passUntil(() => tourStage() === "ready");

  const { state } = robot;
  const isDown = () => state.robot_status === "Damped";
  const isMoving = () =>
    !isDown() &&
    (state.controller_sequence_state === "running" ||
      state.isShifting ||
      Object.values(state.velocity).some(Boolean) ||
      (state.isNavigating && !state.isPaused));
  const hasStopSlider = () => useMoving.getState().isMoving;

  let bareMs = 0;
  return {
    ...{ robot, tour, tourStage, isDown, isMoving, hasStopSlider },
    /**
     * Lets time pass. Resolves to the longest time in which the robot has moved without a stop slider, in milliseconds.
     */
    async spend(ms: number) {
      let longest = 0;
      for (let left = ms; left > 0; left -= TICK_MS) {
        await pass(TICK_MS);
        bareMs = isMoving() && robotNow().isConnected && !hasStopSlider() ? bareMs + TICK_MS : 0;
        longest = Math.max(longest, bareMs);
      }
      return longest;
    },
    async close() {
      leaveTour();
      link.disconnect();
      robot.stop();
      await pass(2_500);
    },
  };
}
