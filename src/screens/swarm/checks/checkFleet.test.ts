import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { createFlow } from "@/core/flow";

import type { SimulatedRobot } from "../../../../simulator/robot/robot";
import { connectFleet, ipOf, type SimulatedFleet, startSimulatedFleet } from "../simulatedFleet";
import { checkFleet } from "./checkFleet";

let fleet: SimulatedFleet;
let ips: string[];
beforeAll(async () => void (fleet = await startSimulatedFleet(3)));
afterAll(() => fleet.stop());
beforeEach(async () => void (ips = await connectFleet(3)));
const accids = ["HU_Q73_01_001", "HU_Q73_01_007", "HU_W84_01_014"];
const titles = ["request_get_action_library_status", "request_enter_dance_mode"];
afterEach(() => {
  for (const [i, robot] of fleet.robots.entries()) {
    titles.forEach(robot.recover);
    robot.comeBack();
    robot.change({ accid: accids[i], robot_status: "Walk", battery: "86", controller_sequence_state: "" });
    robot.received.length = 0;
  }
});

const check = (onReady = () => {}) =>
  new Promise((resolve) => createFlow().run(async (step) => resolve(await step(checkFleet(step, ips, onReady)))));
const status = (answer: object) => (robot: SimulatedRobot) =>
  robot.answer(titles[0]!, { result: "success", ...answer });

test("only robots that are not in the library mode are switched to it", async () => {
  fleet.robots[1]!.change({ robot_status: "Menu" });
  const onReady = vi.fn();
  expect(await check(onReady)).toBeUndefined();
  expect(onReady).toHaveBeenCalledOnce();
  expect(fleet.told("request_enter_dance_mode")).toEqual([0, 2]);
  expect(fleet.robots.map(({ state }) => state.robot_status)).toEqual(["Menu", "Menu", "Menu"]);
});

function replace(robot: SimulatedRobot) {
  robot.drop();
  robot.change({ accid: "HU_Q73_01_999" });
}
const unknown = "queryStatusFailed";
const blocker = (kind: string, place: number) => ({ kind, ip: ipOf(place) });
test.each<[string, (robot: SimulatedRobot) => void, object | string | undefined]>([
  ["battery 30", (robot) => robot.change({ battery: "30" }), undefined],
  ["battery 29", (robot) => robot.change({ battery: "29" }), blocker("battery", 2)],
  ["a high-knee walk", (robot) => robot.change({ robot_status: "HighkneeWalk" }), undefined],
  ["a damped robot", (robot) => robot.change({ robot_status: "Damped" }), blocker("posture", 2)],
  [
    "a damped robot that still reports the library mode",
    (robot) => {
      robot.change({ robot_status: "Damped" });
      status({ action_library_mode: "action_library" })(robot);
    },
    blocker("posture", 2),
  ],
  [
    "a menu that is not the library",
    (robot) => {
      robot.change({ robot_status: "Menu" });
      status({ action_library_mode: "Action_Library" })(robot);
    },
    blocker("posture", 2),
  ],
  ["a busy library", status({ action_library_state: " Running " }), blocker("running", 2)],
  ["a robot that cannot report its status", (robot) => robot.answer(titles[0]!, { result: "error" }), unknown],
  ["a robot that has gone", (robot) => robot.leave(), unknown],
  ["a robot that was gone for a moment", (robot) => robot.drop(), undefined],
  ["another robot at its address", (robot) => replace(robot), unknown],
  ["a refused dance mode", (robot) => robot.answer(titles[1]!, { result: "failed" }), blocker("posture", 2)],
  [
    "a dance mode that is accepted under another guid",
    (robot) => robot.manner(titles[1]!, { guid: "another" }),
    undefined,
  ],
])("%s", async (_, happen, expected) => {
  happen(fleet.robots[1]!);
  // The robot's report needs a moment to arrive.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(await check()).toEqual(expected);
});

test("a robot that was switched off for another battery is checked again", async () => {
  const robot = fleet.robots[1]!;
  robot.change({ battery: "20" });
  await vi.waitFor(async () => expect(await check()).toEqual(blocker("battery", 2)));
  robot.leave();
  robot.change({ battery: "90", robot_status: "Damped" });
  robot.comeBack();
  expect(await check()).toEqual(blocker("posture", 2));
  robot.change({ robot_status: "Walk" });
  expect(await check()).toBeUndefined();
});

test("if several robots prevent the run, the first of the list is named, not the first to answer", async () => {
  fleet.robots[0]!.answer(titles[0]!, { result: "success", action_library_state: "running" }, { delayMs: 200 });
  status({ action_library_state: "running" })(fleet.robots[2]!);
  expect(await check()).toEqual(blocker("running", 1));
});
