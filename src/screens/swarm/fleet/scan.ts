import limit from "p-limit";

import { createFlow, type Step } from "@/core/flow";
import { lan } from "@/platform/lan";
import { phoneWifi } from "@/platform/phoneWifi";

import { leaveDanceMode } from "./danceMode";
import { meet, PORT } from "./meet";
import {
  connectedClients,
  keepClients,
  type LanDevice,
  refreshDevices,
  setClient,
  useLanDeviceStore,
} from "./useLanDeviceStore";

const PROBES_AT_A_TIME = 50;
const PROBE_MS = 1_200;

const rescanning = createFlow();

/** Forgets all robots, searches the phone's network and connects whatever robots are there. */
export const scanAndConnectAll = () => rescanning.run(rescan);

/** Ends the search. What was found by then is connected all the same. */
export function cancelScan() {
  if (useLanDeviceStore.getState().connecting) useLanDeviceStore.setState({ scanning: false });
  else rescanning.stop();
}

/** Lets go of all other robots, also of those that are just being connected. */
export function keepOnly(ips: string[]) {
  rescanning.stop();
  keepClients(ips);
  refreshDevices(useLanDeviceStore.getState().devices.filter(({ ip }) => ips.includes(ip)));
}

/** Connects anew whoever of these has dropped, such as a robot that was given another battery. */
export function reconnect(ips: string[]) {
  const dropped = useLanDeviceStore.getState().devices.filter(({ ip, connected }) => ips.includes(ip) && !connected);
  return new Promise<void>((resolve) => {
    if (dropped.length === 0) return resolve();
    rescanning.run(async (step) => {
      step.atEnd(() => resolve());
      await step(Promise.all(dropped.map((device) => meetAgain(device, step))));
    });
  });
}

/** Another robot may have the address by now: nobody has chosen that one. */
async function meetAgain({ ip, accid }: LanDevice, step: Step) {
  const { client } = await step(meet(ip, step));
  if (client && client.accid === accid) setClient(ip, client);
  else client?.close();
}

/** Takes every robot out of dance mode and ends all connections. */
export function leaveFleet() {
  connectedClients().forEach(leaveDanceMode);
  keepOnly([]);
}

async function rescan(step: Step) {
  keepClients([]);
  useLanDeviceStore.setState({ scanning: true });
  step.atEnd(() => useLanDeviceStore.setState({ scanning: false, connecting: false }));
  // A fleet's network may have no internet.
  await step(phoneWifi.hold("fleet"));
  const found = await step(sweep(step));
  useLanDeviceStore.setState({ connecting: true });
  const robots: Awaited<ReturnType<typeof meet>>[] = [];
  await step(Promise.all(found.map(async (ip) => void robots.push(await step(meet(ip, step))))));
  for (const { ip, client } of robots) if (client) setClient(ip, client);
  refreshDevices(robots);
}

/** The addresses of the phone's network where anybody listens for robots' apps. */
async function sweep({ signal }: { signal: AbortSignal }) {
  const found: string[] = [];
  try {
    const [first, second, third] = (await phoneWifi.ownIpv4()).split(".");
    // Without a network, Android calls itself 0.0.0.0.
    if (!Number(first)) return found;
    const probing = limit(PROBES_AT_A_TIME);
    const probe = async (ip: string) => {
      if (!signal.aborted && (await lan.hasListener(ip, PORT, PROBE_MS))) found.push(ip);
    };
    const hosts = Array.from({ length: 254 }, (_, i) => `${first}.${second}.${third}.${i + 1}`);
    await Promise.all(hosts.map((ip) => probing(probe, ip)));
  } catch (error) {
    console.warn("[swarm][lan] no address to search at", error);
  }
  return found;
}
