import { vi } from "vitest";
import { WebSocket } from "ws";

import { networkOf, startFleet } from "../../../simulator/fleet";
import { ownAddress, startTestCloud } from "../../../vitest.cloud";
import { leaveFleet, scanAndConnectAll } from "./fleet/scan";
import { useLanDeviceStore } from "./fleet/useLanDeviceStore";

export type SimulatedFleet = Awaited<ReturnType<typeof startSimulatedFleet>>;

/** The address of the robot at a place, from 1 on. */
export const ipOf = (place: number) => `${networkOf(ownAddress)}.${place}`;

/** Robots ten times as fast as in life, with a phone and a cloud, in a network of this test file's own. */
export async function startSimulatedFleet(count: number, hasHotspots = false) {
  // As browsers do it, and unlike the test environment's own, it still sends what it had before it closes.
  vi.stubGlobal("WebSocket", WebSocket);
  const cloud = await startTestCloud(ownAddress, 7100);
  const fleet = await startFleet(cloud, { count, hasHotspots });
  for (const robot of fleet.robots) robot.change({ tempo: 10, danceModeMs: 50 });
  return {
    cloud,
    phone: cloud.phone,
    robots: fleet.robots,
    /** Which robots were told so, by their place, as often as they were. */
    told: (title: string) =>
      fleet.robots.flatMap(({ received }, i) => received.filter((request) => request.title === title).map(() => i)),
    stop() {
      leaveFleet();
      fleet.stop();
      cloud.stop();
    },
  };
}

/** Whether the tablet is kept from going dark. */
export function watchScreen() {
  let kept = 0;
  const request = async () => {
    kept++;
    return { release: () => void kept-- };
  };
  Object.defineProperty(navigator, "wakeLock", { value: { request }, configurable: true });
  return { isKeptOn: () => kept > 0 };
}

/** By accid, whether each robot that was found is connected. */
export const found = () =>
  Object.fromEntries(useLanDeviceStore.getState().devices.map(({ ip, accid, connected }) => [accid ?? ip, connected]));

export const isIdle = () => {
  const { scanning, connecting } = useLanDeviceStore.getState();
  return !scanning && !connecting;
};

/** Searches until it has found so many: a busy machine answers late. Gives back their addresses. */
export async function connectFleet(count: number) {
  for (;;) {
    scanAndConnectAll();
    await vi.waitFor(() => {
      if (!isIdle()) throw new Error("Still searching");
    });
    const { devices } = useLanDeviceStore.getState();
    if (devices.length === count) return devices.map(({ ip }) => ip).sort();
  }
}
