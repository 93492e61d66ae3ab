import limit from "p-limit";

import { createFlow, pause, type Step } from "@/core/flow";
import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";
import { lan } from "@/platform/lan";
import { phoneWifi } from "@/platform/phoneWifi";
import { pushes } from "@/robot-link/robotApi";
import type { RobotMessage } from "@/robot-link/robotMessage";

import { createWsClient, type WsClient } from "./createWsClient";
import { leaveDanceMode } from "./danceMode";
import {
  applyNotifyToLanDeviceState,
  clearClients,
  connectedClients,
  keepClients,
  type LanDevice,
  refreshDevices,
  setDevices,
  useLanDeviceStore,
} from "./useLanDeviceStore";

const PORT = 5000;
const PROBES_AT_A_TIME = 50;
const PROBE_MS = 1_200;
/** By then, a robot has told who it is. */
const FIRST_REPORT_MS = 3_000;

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
}

/** Takes every robot out of dance mode and ends all connections. */
export function leaveFleet() {
  rescanning.stop();
  connectedClients().forEach(leaveDanceMode);
  clearClients();
  setDevices([]);
  phoneWifi.letGo();
}

async function rescan(step: Step) {
  clearClients();
  useLanDeviceStore.setState({ scanning: true });
  step.atEnd(() => useLanDeviceStore.setState({ scanning: false, connecting: false }));
  // A fleet's network may have no internet.
  await step(phoneWifi.hold());
  const found = await step(sweep(step));
  useLanDeviceStore.setState({ connecting: true });
  const robots: Awaited<ReturnType<typeof meet>>[] = [];
  await step(Promise.all(found.map(async (ip) => void robots.push(await step(meet(ip, step))))));
  setDevices(robots);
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

/** Connects to whoever listens at an address, and keeps the connection if that is a robot of one of the two lines. */
async function meet(ip: string, step: Step): Promise<{ device: LanDevice; client?: WsClient }> {
  const device = { ip, url: `ws://${ip}:${PORT}`, connected: false };
  let hearOf = () => {};
  const isKnown = new Promise<void>((resolve) => (hearOf = resolve));
  function hear(message: RobotMessage) {
    applyNotifyToLanDeviceState(ip, message);
    const { title, accid } = message;
    if (title !== pushes.robotInfo || typeof accid !== "string" || !accid) return;
    const isNews = client.accid !== accid;
    client.accid = accid;
    if (isNews) refreshDevices();
    hearOf();
  }
  const client = createWsClient(device.url, { onMessage: hear, onChange: refreshDevices });
  step.atEnd((ending) => ending !== "done" && client.close());

  let isTimeUp: Promise<void> | undefined;
  const open = () => {
    isTimeUp = pause(FIRST_REPORT_MS);
    return step.signal.aborted ? Promise.reject(new Error("The search has ended")) : client.connect();
  };
  try {
    await step(lan.inTurn(open));
  } catch {
    return { device };
  }
  await step(Promise.race([isKnown, isTimeUp]));
  const accid = client.accid.trim();
  if (isZefraOrPemkoHuAccid(accid)) return { device: { ...device, accid }, client };
  console.warn("[swarm][lan] disconnect ws: accid not Zefra/Pemko", ip, accid || "(empty)");
  client.close();
  return { device: { ...device, accid: accid || undefined } };
}
