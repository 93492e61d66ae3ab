import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { connectFleet, type SimulatedFleet, startSimulatedFleet } from "../simulatedFleet";
import { interruptSwarmAction, startFleetRun } from "./fleetRun";

let fleet: SimulatedFleet;
beforeAll(async () => void (fleet = await startSimulatedFleet(7)));
afterAll(() => fleet.stop());

test("robots without power do not delay the exit of others", async () => {
  fleet.robots.forEach((robot, i) => robot.change({ accid: `HU_Q73_01_00${i}`, robot_status: "Menu", tempo: 1 }));
  const ips = await connectFleet(7);
  startFleetRun({ workMapping: "disco_fever", workSource: "official_dance" }, ips);
  const last = fleet.robots.at(-1)!;
  const isDancing = () => last.state.controller_sequence_state === "running";
  await vi.waitFor(() => expect(isDancing()).toBe(true));
  for (const robot of fleet.robots) {
    robot.drop();
    if (robot !== last) robot.losePower();
  }
  interruptSwarmAction().catch(() => {});
  await vi.waitFor(() => expect(isDancing()).toBe(false), { timeout: 9_000 });
});
