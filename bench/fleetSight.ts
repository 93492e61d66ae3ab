import type { Page } from "@playwright/test";

import type { Fleet } from "../simulator/fleet";
import { pause } from "../simulator/pause";
import type { SimulatedRobot } from "../simulator/robot/robot";
import type { Measurement } from "./measurement";
import { watchSlider } from "./sight";

const INTERRUPT = "request_interrupt_action_joystick";
/** In milliseconds: how late the slider may be, since drawing a frame takes time. */
const FRAME_DELAY_MS = 60;

/** The ways in which one robot of a fleet can misbehave. */
const misbehaviours: ((robot: SimulatedRobot) => void)[] = [
  // The robot starts late, perhaps after the exit.
  (robot) => robot.answer("request_dance", { result: "success" }, { delayMs: 1_500 }),
  // The robot answers the exit, but continues to dance.
  (robot) => robot.answer(INTERRUPT, { result: "" }),
  // The robot ignores the exit.
  (robot) => robot.answer(INTERRUPT, undefined),
  // The robot obeys the exit, but answers late.
  (robot) => robot.manner(INTERRUPT, { delayMs: 1_500 }),
  // The robot is out of reach soon after its start.
  (robot) =>
    robot.answer("request_dance", () => {
      setTimeout(robot.leave, 300);
      return { result: "success" };
    }),
];
/** In milliseconds: how long the robot continues to misbehave after the exit. */
const MISBEHAVIOUR_MS = 4_000;

/**
 * Counts the tries in which a robot moved while the app showed neither the exit slider nor that the exit was in
 * progress. `slide` starts the fleet, and uses the exit slider `afterMs` later.
 */
export async function measureSliderVisibility(
  page: Page,
  { robots }: Fleet,
  tries: number,
  slide: (afterMs: number) => Promise<unknown>,
): Promise<Measurement> {
  const isAnyMoving = () => robots.some(({ state }) => state.controller_sequence_state === "running");
  let faults = 0;
  for (let i = 0; i < tries; i++) {
    const robot = robots[i % 3]!;
    misbehaviours[i % misbehaviours.length]!(robot);
    const endWatch = await watchSlider(page, /Slide to Exit|Interrupting/, FRAME_DELAY_MS, isAnyMoving);
    await slide((i * 150) % 1_000);
    await pause(MISBEHAVIOUR_MS);
    robot.recover("request_dance");
    robot.recover(INTERRUPT);
    robot.comeBack();
    while (isAnyMoving()) await pause(50);
    if (await endWatch()) faults++;
  }
  return {
    name: `Fleets, of ${tries}, that moved while no exit slider was visible`,
    value: faults,
    limit: 0,
    unit: "",
  };
}
