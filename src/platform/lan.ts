import { knock } from "./knock";

/** Finds and opens many sockets in the local network, as far as the platform lets an app. */
export type Lan = {
  /** Whether anything listens for WebSockets at an address. */
  hasListener(address: string, port: number, timeoutMs: number): Promise<boolean>;
  /** Opens a connection as soon as there may be another one. */
  inTurn<Result>(open: () => Promise<Result>): Promise<Result>;
};

export const lan: Lan = {
  hasListener: (address, port, timeoutMs) => knock(`ws://${address}:${port}`, timeoutMs),
  inTurn: (open) => open(),
};
