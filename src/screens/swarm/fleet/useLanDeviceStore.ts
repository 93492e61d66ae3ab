import { create } from "zustand";
import { shallow } from "zustand/shallow";

import type { WsClient } from "./createWsClient";
import { leaveDanceModeIfLed } from "./danceMode";

/** A robot that was found in the local network. */
export type LanDevice = {
  ip: string;
  /** Only while its client is open. */
  connected: boolean;
  accid?: string;
};

type LanState = {
  devices: LanDevice[];
  /** The network is searched, or what was found is being connected. */
  scanning: boolean;
  connecting: boolean;
};

/** The robots of the local network. They outlive every screen; `scan.ts` finds them. */
export const useLanDeviceStore = create<LanState>(() => ({ devices: [], scanning: false, connecting: false }));

/** By address. A client whose connection has dropped stays, so that it can be opened again. */
const clients = new Map<string, WsClient>();

export const getClient = (ip: string) => clients.get(ip);
/** One for each robot, also if that was found at two addresses. */
export function connectedClients() {
  const open = [...clients.values()].filter((client) => client.isConnected());
  return [...new Map(open.map((client) => [client.accid, client])).values()];
}
/** How the user knows a robot. */
export const idOf = (ip: string) => clients.get(ip)?.accid || ip;

/** Brings the list, or another one, up to date with the clients; screens hear of it only when something has changed. */
export function refreshDevices(rows: Omit<LanDevice, "connected">[] = useLanDeviceStore.getState().devices) {
  const { devices: before } = useLanDeviceStore.getState();
  const devices = rows.map(({ ip, accid }) => {
    const client = clients.get(ip);
    const now = { ip, accid: client?.accid || accid, connected: client?.isConnected() ?? false };
    return before.find((row) => shallow(row, now)) ?? now;
  });
  if (!shallow(devices, before)) useLanDeviceStore.setState({ devices });
}

/** For a robot that was met, perhaps again. */
export function setClient(ip: string, client: WsClient) {
  clients.get(ip)?.close();
  clients.set(ip, client);
  refreshDevices();
}

/** Lets go of all robots but these. Who comes next may never reach the others again. */
export function keepClients(ips: string[]) {
  for (const [ip, client] of clients) {
    if (ips.includes(ip)) continue;
    leaveDanceModeIfLed(client);
    client.close();
    clients.delete(ip);
  }
  refreshDevices();
}

/** A robot that was found at two addresses is shown, and gets its order, at the first. */
export function dedupeLanDevicesByAccid<Device extends Pick<LanDevice, "ip" | "accid">>(devices: Device[]) {
  const seen = new Set<string>();
  return devices.filter((device) => {
    const accid = device.accid?.trim();
    if (!device.ip.trim() || (accid && seen.has(accid))) return false;
    if (accid) seen.add(accid);
    return true;
  });
}
