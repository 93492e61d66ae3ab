import { pause, type Step } from "@/core/flow";
import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";
import { lan } from "@/platform/lan";
import { pushes } from "@/robot-link/robotApi";
import type { RobotMessage } from "@/robot-link/robotMessage";

import { createWsClient, type WsClient } from "./createWsClient";
import {
  applyNotifyToLanDeviceState,
  forgetTold,
  getClient,
  type LanDevice,
  refreshDevices,
} from "./useLanDeviceStore";

export const PORT = 5000;
/** By then, a robot has told who it is. */
const FIRST_REPORT_MS = 3_000;

/** Connects to whoever listens at an address, and keeps the connection if that is a robot of one of the two lines. */
export async function meet(ip: string, step: Step): Promise<{ device: LanDevice; client?: WsClient }> {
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
  function follow() {
    // Whatever happens to it meanwhile, it tells when it is back.
    if (!client.isConnected()) forgetTold(ip);
    refreshDevices();
  }
  const client = createWsClient(device.url, { onMessage: hear, onChange: follow });
  step.atEnd(() => getClient(ip) !== client && client.close());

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
