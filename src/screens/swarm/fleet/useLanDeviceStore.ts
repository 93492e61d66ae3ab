import { create } from "zustand";
import { shallow } from "zustand/shallow";

import type { WsClient } from "./createWsClient";

/** A robot that was found in the local network. */
export type LanDevice = {
  ip: string;
  connected: boolean;
  accid?: string;
};

type LanState = {
  devices: LanDevice[];
  /** "connecting": the robots that were found are being connected. */
  search: "none" | "scanning" | "connecting";
};

/** The robots in the local network. They are kept when a screen closes. `scan.ts` finds them. */
export const useLanDeviceStore = create<LanState>(() => ({ devices: [], search: "none" }));
export const isSearching = ({ search }: LanState) => search !== "none";

/** The connections by IP address. A client whose connection was lost stays here, since a run connects it again. */
const clients = new Map<string, WsClient>();

export const getClient = (ip: string) => clients.get(ip);
/** One client for each robot. A new connection is left out until the robot has reported its state: it may be limp. */
export function connectedClients() {
  const all = [...clients].map(([ip, client]) => ({ ip, accid: client.accid, client }));
  const ready = all.filter(({ accid, client }) => accid && client.isConnected());
  return dedupeLanDevicesByAccid(ready).map(({ client }) => client);
}
/** The robot's id, even while its connection is lost. If it has never reported one, the address. */
export const robotIdAt = (ip: string) => useLanDeviceStore.getState().devices.find((row) => row.ip === ip)?.accid || ip;

/**
 * Checks again which robots of the list are connected. If there are `rows`, they replace the list first. The store only
 * changes if the list does, because every report of a robot leads to this call.
 */
export function refreshDevices(rows: Omit<LanDevice, "connected">[] = useLanDeviceStore.getState().devices) {
  const { devices: before } = useLanDeviceStore.getState();
  const devices = rows.map(({ ip, accid }) => {
    const client = clients.get(ip);
    const now = { ip, accid: client?.accid || accid, connected: client?.isConnected() ?? false };
    return before.find((row) => shallow(row, now)) ?? now;
  });
  if (!shallow(devices, before)) useLanDeviceStore.setState({ devices });
}

/** Stores the connection to a robot. An earlier one to the same address is closed. */
export function setClient(ip: string, client: WsClient) {
  clients.get(ip)?.close();
  clients.set(ip, client);
  refreshDevices();
}

export function closeConnectionsExcept(ips: string[]) {
  for (const [ip, client] of clients) {
    if (ips.includes(ip)) continue;
    client.close();
    clients.delete(ip);
  }
  refreshDevices();
}

/** If a robot was found at two addresses, only the first one is shown, and gets the commands. */
export function dedupeLanDevicesByAccid<Device extends Pick<LanDevice, "ip" | "accid">>(devices: Device[]) {
  const seen = new Set<string>();
  return devices.filter((device) => {
    const accid = device.accid?.trim();
    if (!device.ip.trim() || (accid && seen.has(accid))) return false;
    if (accid) seen.add(accid);
    return true;
  });
}
