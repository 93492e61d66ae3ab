import { canConnect } from "./canConnect";

/** Looks for devices in the local network and connects to many of them, within the limits of the platform. */
export type Lan = {
  /** Whether something accepts WebSocket connections at this address. */
  hasListener(address: string, port: number, timeoutMs: number): Promise<boolean>;
  /** Opens a connection as soon as the platform allows another one. */
  whenAllowed<Result>(open: () => Promise<Result>): Promise<Result>;
};

export const lan: Lan = {
  hasListener: (address, port, timeoutMs) => canConnect(`ws://${address}:${port}`, timeoutMs),
  whenAllowed: (open) => open(),
};
