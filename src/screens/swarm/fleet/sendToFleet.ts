import type { WsClient } from "./createWsClient";
import { connectedClients } from "./useLanDeviceStore";

type Api = WsClient["api"];

/** Asks every connected robot and gives back the answers as they came; who does not answer is left out. */
export async function sendToAll<Reply>(ask: (robot: Api) => Promise<Reply>) {
  const replies: Reply[] = [];
  const waiting = connectedClients().map(({ api }) => ask(api).then((reply) => void replies.push(reply)));
  await Promise.allSettled(waiting);
  return replies;
}

/** Tells every connected robot, whatever it answers. */
export const broadcast = (tell: (robot: Api) => Promise<unknown>) => void sendToAll(tell);
