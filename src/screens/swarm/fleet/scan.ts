import limit from "p-limit";

import { createFlow, type Step } from "@/core/flow";
import { lan } from "@/platform/lan";
import { phoneWifi } from "@/platform/phoneWifi";

import { leaveDanceMode } from "./danceMode";
import { connectToRobot, ROBOT_PORT } from "./connectToRobot";
import {
  connectedClients,
  closeConnectionsExcept,
  type LanDevice,
  refreshDevices,
  setClient,
  useLanDeviceStore,
} from "./useLanDeviceStore";

/** How many addresses are tried at the same time, and for how many milliseconds each of them. */
const PROBES_AT_A_TIME = 50;
const PROBE_MS = 1_200;
const RECONNECTION_MS = 5_000;

const searching = createFlow();

/** Disconnects all robots, searches the tablet's network, and connects to the robots that are found. */
export const scanAndConnectAll = () => searching.run(search);

/** Cancels the search. If the robots are already being connected, they still appear, but the user no longer waits. */
export function cancelScan() {
  if (useLanDeviceStore.getState().search === "scanning") searching.stop();
  else useLanDeviceStore.setState({ search: "none" });
}

/** Disconnects all other robots, and removes them from the list. A running search is stopped, too. */
export function disconnectAllExcept(ips: string[]) {
  searching.stop();
  closeConnectionsExcept(ips);
  refreshDevices(useLanDeviceStore.getState().devices.filter(({ ip }) => ips.includes(ip)));
}

/** Connects again to robots whose connection was lost, for example while they got a new battery. */
export function reconnectRobots(step: Step, ips: string[]) {
  const lost = useLanDeviceStore.getState().devices.filter(({ ip, connected }) => ips.includes(ip) && !connected);
  const connect = async ({ ip, accid }: LanDevice) => {
    const { client } = await step(connectToRobot(ip, step, RECONNECTION_MS));
    // By now, the address may belong to another robot, which the user has not selected.
    if (client && client.accid === accid) setClient(ip, client);
    else client?.close();
  };
  return Promise.all(lost.map(connect));
}

/** Takes the robots out of dance mode, and closes all connections. */
export function leaveFleet() {
  connectedClients().forEach(leaveDanceMode);
  disconnectAllExcept([]);
}

async function search(step: Step) {
  closeConnectionsExcept([]);
  useLanDeviceStore.setState({ search: "scanning" });
  step.atEnd(() => useLanDeviceStore.setState({ search: "none" }));
  // If the fleet's Wi-Fi has no internet access, Android may otherwise use mobile data. The app would find no robot.
  await step(phoneWifi.keepOnWifi("fleet"));
  const found = await step(scanNetwork(step));
  useLanDeviceStore.setState({ search: "connecting" });
  const robots: Awaited<ReturnType<typeof connectToRobot>>[] = [];
  await step(Promise.all(found.map(async (ip) => void robots.push(await step(connectToRobot(ip, step))))));
  for (const { ip, client } of robots) if (client) setClient(ip, client);
  refreshDevices(robots);
}

/** The addresses in the tablet's network that accept connections on the robots' port. */
async function scanNetwork({ signal }: { signal: AbortSignal }) {
  const found: string[] = [];
  try {
    const [first, second, third] = (await phoneWifi.ownIpv4()).split(".");
    // Without a network, Android returns the address 0.0.0.0.
    if (!Number(first)) return found;
    const probing = limit(PROBES_AT_A_TIME);
    const probe = async (ip: string) => {
      if (!signal.aborted && (await lan.hasListener(ip, ROBOT_PORT, PROBE_MS))) found.push(ip);
    };
    const hosts = Array.from({ length: 254 }, (_, i) => `${first}.${second}.${third}.${i + 1}`);
    await Promise.all(hosts.map((ip) => probing(probe, ip)));
  } catch (error) {
    console.warn("[swarm][lan] the search has failed", error);
  }
  return found;
}
