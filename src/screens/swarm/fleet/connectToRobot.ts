import { pause, type Step } from "@/core/flow";
import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";
import { lan } from "@/platform/lan";

import { createWsClient, type WsClient } from "./createWsClient";
import { getClient, refreshDevices } from "./useLanDeviceStore";

export const ROBOT_PORT = 5000;
export const robotUrlOf = (ip: string) => `ws://${ip}:${ROBOT_PORT}`;
/** In milliseconds: how long a connected robot may take to report its id. */
const FIRST_REPORT_MS = 3_000;

/**
 * Connects if necessary, and resolves to the id that the robot reports, or to "" if the robot is out of reach. After
 * connecting, this always waits for a report: another robot may have this address by now, or the robot may be limp.
 */
export async function connectAndReadId(client: WsClient, connectTimeoutMs?: number, signal?: AbortSignal) {
  const open = async () => {
    signal?.throwIfAborted();
    await client.connect(connectTimeoutMs);
  };
  if (!client.isConnected()) {
    client.accid = "";
    await lan.whenAllowed(open).catch(() => {});
  }
  // The time for the first report starts only now, since connecting alone can take longer in a poor Wi-Fi.
  const deadline = performance.now() + FIRST_REPORT_MS;
  while (client.isConnected() && !client.accid && performance.now() < deadline) await pause(20);
  return client.isConnected() ? client.accid : "";
}

/** Connects to the device at an address, and keeps the connection if it is a robot of one of the two product lines. */
export async function connectToRobot(
  ip: string,
  step: Step,
  timeoutMs?: number,
): Promise<{ ip: string; accid?: string; client?: WsClient }> {
  const client = createWsClient(robotUrlOf(ip), refreshDevices);
  // Closes the connection, unless the caller has stored it with `setClient`.
  step.atEnd(() => getClient(ip) !== client && client.close());
  const accid = await step(connectAndReadId(client, timeoutMs, step.signal));
  if (isZefraOrPemkoHuAccid(accid)) return { ip, accid, client };
  console.warn("[swarm][lan] disconnect ws: accid not Zefra/Pemko", ip, accid || "(empty)");
  client.close();
  return { ip, accid: accid || undefined };
}
