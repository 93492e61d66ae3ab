import { vi } from "vitest";
import { WebSocket } from "ws";

import { loopbackNetworkOf, startFleet } from "../../../simulator/fleet";
import { ownAddress, startTestCloud } from "../../../vitest.cloud";
import { leaveFleet, scanAndConnectAll } from "./fleet/scan";
import { useLanDeviceStore } from "./fleet/useLanDeviceStore";

export type SimulatedFleet = Awaited<ReturnType<typeof startSimulatedFleet>>;

/** The address of a simulated robot. `place` is 1 for the first one. */
export const ipOf = (place: number) => `${loopbackNetworkOf(ownAddress)}.${place}`;

/**
 * Starts robots that are ten times as fast as real ones, with a phone and a cloud. Each test file has its own network.
 */
export async function startSimulatedFleet(count: number, hasHotspots = false) {
  // A browser sends waiting messages before it closes a socket. So does `ws`, but not the test environment.
  vi.stubGlobal("WebSocket", WebSocket);
  const cloud = await startTestCloud(ownAddress, 7100);
  const fleet = await startFleet(cloud, { count, hasHotspots });
  for (const robot of fleet.robots) robot.change({ tempo: 10, danceModeMs: 50 });
  return {
    cloud,
    phone: cloud.phone,
    robots: fleet.robots,
    /** The indexes of the robots that have received this request, one entry for each time. */
    told: (title: string) =>
      fleet.robots.flatMap(({ received }, i) => received.filter((request) => request.title === title).map(() => i)),
    stop() {
      leaveFleet();
      fleet.stop();
      cloud.stop();
    },
  };
}

/** Replaces the browser's wake lock, to see whether the app keeps the screen on. */
export function watchWakeLock() {
  let kept = 0;
  const request = async () => {
    kept++;
    return { release: () => void kept-- };
  };
  Object.defineProperty(navigator, "wakeLock", { value: { request }, configurable: true });
  return { isKeptOn: () => kept > 0 };
}

/** The robots that the search has found, and whether each of them is connected. */
export const connectionsByRobot = () =>
  Object.fromEntries(useLanDeviceStore.getState().devices.map(({ ip, accid, connected }) => [accid ?? ip, connected]));

export const isSearchOver = () => useLanDeviceStore.getState().search === "none";

/** Repeats the search until all robots are found, since a busy machine may miss some. Resolves to their addresses. */
export async function connectFleet(count: number) {
  for (;;) {
    scanAndConnectAll();
    await vi.waitFor(() => {
      if (!isSearchOver()) throw new Error("Still searching");
    });
    const { devices } = useLanDeviceStore.getState();
    if (devices.length === count) return devices.map(({ ip }) => ip).sort();
  }
}
