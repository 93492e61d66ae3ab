import { create } from "zustand";

import type { WsClient } from "./createWsClient";
import { leaveDanceModeIfLed } from "./danceMode";
import { parseBatteryFromNotifyPayload, parseRobotStatusFromNotifyPayload } from "./readNotify";

/** A robot that was found in the local network. */
export type LanDevice = {
  ip: string;
  url: string;
  /** Only while its client is open. */
  connected: boolean;
  accid?: string;
};

type LanState = {
  devices: LanDevice[];
  /** The network is searched, or what was found is being connected. */
  scanning: boolean;
  connecting: boolean;
  /** What each robot has told last. */
  robotStatusByIp: Record<string, string>;
  batteryByIp: Record<string, number>;
};

const nothingTold = { robotStatusByIp: {}, batteryByIp: {} };

/** The robots of the local network. They outlive every screen; `scan.ts` finds them. */
export const useLanDeviceStore = create<LanState>(() => ({
  devices: [],
  scanning: false,
  connecting: false,
  ...nothingTold,
}));

/** By address. A client whose connection has dropped stays, so that it can be opened again. */
const clients = new Map<string, WsClient>();

export const getClient = (ip: string) => clients.get(ip);
export const connectedClients = () => [...clients.values()].filter((client) => client.isConnected());
/** How the user knows a robot. */
export const idOf = (ip: string) => clients.get(ip)?.accid || ip;

/** Brings the rows up to date with the clients; screens hear of it only when something has changed. */
export function refreshDevices(rows = useLanDeviceStore.getState().devices) {
  const before = useLanDeviceStore.getState().devices;
  const devices = rows.map((row) => {
    const client = clients.get(row.ip);
    const connected = client?.isConnected() ?? false;
    const accid = client?.accid || row.accid;
    return connected === row.connected && accid === row.accid ? row : { ...row, connected, accid };
  });
  if (devices.length !== before.length || devices.some((row, i) => row !== before[i])) {
    useLanDeviceStore.setState({ devices });
  }
}

/** Puts what a rescan has found in the place of all that was known. */
export function setDevices(found: { device: LanDevice; client?: WsClient }[]) {
  for (const { device, client } of found) if (client) clients.set(device.ip, client);
  refreshDevices(found.map(({ device }) => device));
}

export function applyNotifyToLanDeviceState(ip: string, frame: unknown) {
  const status = parseRobotStatusFromNotifyPayload(frame);
  const battery = parseBatteryFromNotifyPayload(frame);
  const { robotStatusByIp, batteryByIp } = useLanDeviceStore.getState();
  // Twenty robots report many times a second, mostly the same.
  if (status && robotStatusByIp[ip] !== status) {
    useLanDeviceStore.setState({ robotStatusByIp: { ...robotStatusByIp, [ip]: status } });
  }
  if (battery !== undefined && batteryByIp[ip] !== battery) {
    useLanDeviceStore.setState({ batteryByIp: { ...batteryByIp, [ip]: battery } });
  }
}

/** What a robot has told before its connection dropped counts no more. */
export const forgetTold = (ip: string) => keepTold((other) => other !== ip);

function keepTold(isKept: (ip: string) => boolean) {
  const keep = <Value>(byIp: Record<string, Value>) =>
    Object.fromEntries(Object.entries(byIp).filter(([ip]) => isKept(ip)));
  const { robotStatusByIp, batteryByIp } = useLanDeviceStore.getState();
  useLanDeviceStore.setState({ robotStatusByIp: keep(robotStatusByIp), batteryByIp: keep(batteryByIp) });
}

/** For a robot that was met again. */
export function replaceClient(ip: string, client: WsClient) {
  clients.get(ip)?.close();
  clients.set(ip, client);
  refreshDevices();
}

function letGo(client: WsClient) {
  leaveDanceModeIfLed(client);
  client.close();
}

/** Lets go of every robot and forgets what they have told. Who comes next may never reach them again. */
export function clearClients() {
  if (clients.size > 0) console.log("[swarm] clearClients", { clientsCount: clients.size });
  clients.forEach(letGo);
  clients.clear();
  useLanDeviceStore.setState(nothingTold);
  refreshDevices();
}

/** Lets go of all others. */
export function keepClients(ips: string[]) {
  for (const [ip, client] of clients) {
    if (ips.includes(ip)) continue;
    letGo(client);
    clients.delete(ip);
  }
  keepTold((ip) => ips.includes(ip));
  refreshDevices(useLanDeviceStore.getState().devices.filter(({ ip }) => ips.includes(ip)));
}

/** A robot that was found at two addresses is shown at the first. */
export function dedupeLanDevicesByAccid(devices: LanDevice[]) {
  const seen = new Set<string>();
  return devices.filter((device) => {
    const accid = device.accid?.trim();
    if (!device.ip.trim() || (accid && seen.has(accid))) return false;
    if (accid) seen.add(accid);
    return true;
  });
}
