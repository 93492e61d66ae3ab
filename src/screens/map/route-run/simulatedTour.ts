import { afterAll, afterEach, beforeEach, expect, vi } from "vitest";

import { endings, type Simulated, startSimulated } from "@/content/run/simulated";
import { useBottomMessages } from "@/core/overlays/showTip";
import { useMoving } from "@/robot-link/linkEnd";

import { pass, TICK_MS } from "../../../../vitest.pass";
import { createRouteRun } from "./createRouteRun";

export const museum = "City Museum, floor 1";
export const route = "Short visit";

export { pass };
export async function waitFor(check: () => void, ms = 10_000): Promise<void> {
  try {
    check();
  } catch (error) {
    if (ms <= 0) throw error;
    await pass(TICK_MS);
    return waitFor(check, ms - TICK_MS);
  }
}
vi.useFakeTimers({
  shouldAdvanceTime: true,
  toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"],
});
/** For each test, the screen of a route is open, and the robot stands at the start. */
const { robot, told, stop }: Simulated = await startSimulated();
export { robot, told };
export const initialRobotState = structuredClone(robot.state);
export const tips: string[] = [];
useBottomMessages.subscribe(({ tips: now }, before) => {
  for (const tip of now) if (!before.tips.includes(tip)) tips.push(tip.title);
});
export const onChanged = vi.fn();
export let run: ReturnType<typeof createRouteRun>;
export const hasStopSlider = () => useMoving.getState().isMoving;
export const state = () => run.store.getState();
export const waitForStage = (stage: string) => waitFor(() => expect(state().stage).toBe(stage));
export const countReceived = (title: string) => told().filter((command) => command.startsWith(title)).length;
export const waitForWalking = () => waitFor(() => expect(robot.state.isNavigating).toBe(true));
export async function startTour() {
  await waitForStage("ready");
  run.start();
  await waitForWalking();
}
/** The user leaves the screen of the tour, or opens something above it. */
export let leaveTour = () => {};
/** The user returns to the screen. */
export const returnToTour = () => void (leaveTour = run.follow(onChanged));
export function openTour(name = route) {
  run = createRouteRun(name, museum);
  returnToTour();
}
/** Cuts the link, and waits until it is back. The screen then does the same as if the user had left and returned. */
export async function loseLink() {
  leaveTour();
  await endings.drop(robot);
  returnToTour();
}
const faults = [
  "system_status",
  "load_task",
  "start_task",
  "pause_task",
  "continue_task",
  "canncel_navi",
  "get_localization_status",
  "set_auto_relocation",
  "set_interact_guidance_mode",
];

beforeEach(() => {
  for (const fault of faults) robot.recover(`request_${fault}`);
  robot.change({ ...initialRobotState, interact_guidance_mode: true, loadRouteMs: 100 });
  told();
  tips.length = 0;
  onChanged.mockClear();
  openTour();
});
afterEach(async () => {
  leaveTour();
  robot.recover("request_canncel_navi");
  tips.length = 0;
  run.stop();
  await waitFor(() => expect([tips.includes("Task stopped successfully"), hasStopSlider()]).toEqual([true, false]));
});
afterAll(() => stop());

/**
 * The robot's answer about its status. A tour must ignore `code`: it means a refusal only when the user chooses a
 * route.
 */
export const statusReply = (isWalking: boolean) => {
  const { loaded_map_name, loaded_task_name, passed } = robot.state;
  const process_status = isWalking ? 4 : 3;
  const told = { loaded_map_name, loaded_task_name, passed, process_status, interact_guidance_mode: true };
  return { result: "success", code: 70001, ...told };
};
