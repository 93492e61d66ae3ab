import { trimmedText } from "@/core/fromOutside";
import { canDetectLoss, Connection, defaultLinkOptions } from "@/robot-link/Connection";
import { maskSecrets } from "@/robot-link/maskSecrets";
import { PendingRequests } from "@/robot-link/PendingRequests";
import { readMessage } from "@/robot-link/readMessage";
import { createRobotApi, pushes } from "@/robot-link/robotApi";
import type { RobotMessage, SendAndWait } from "@/robot-link/robotMessage";

import {
  parseIsRunningFromNotifyPayload,
  parseBatteryFromNotifyPayload,
  parseRobotStatusFromNotifyPayload,
} from "./readNotify";

/** All callers of `connect` wait for the same attempt. */
type Opening = { done: Promise<void>; resolve(): void; reject(error: Error): void };

export type WsClient = ReturnType<typeof createWsClient>;

/** Logs later, so that no frame has to wait for the log when a fleet starts or stops together. */
const log = (what: string, frame: string) => void setTimeout(() => console.log("[WsClient]", what, maskSecrets(frame)));

/**
 * A connection to one robot, in addition to the app's own link. Any number of them can be open. A lost connection stays
 * closed until the next `connect`. `onChange` is called when the connection opens or is lost, and for each report.
 */
export function createWsClient(url: string, onChange = () => {}) {
  const requests = new PendingRequests();
  let opening: Opening | undefined;
  let receivedFrames = 0;

  const connection = new Connection({
    onOpen() {
      opening?.resolve();
      opening = undefined;
      onChange();
    },
    onMessage(frame) {
      receivedFrames++;
      const message = readMessage(frame);
      if (!message) return;
      if (requests.take(message)) log("← response:", frame);
      else handleReport(message);
    },
    onError() {},
    onClose() {
      forget();
      onChange();
    },
  });

  /**
   * Ends all requests to a robot that is gone, and forgets its reports. When the robot is back, it sends new reports.
   */
  function forget() {
    opening?.reject(new Error("WebSocket closed"));
    opening = undefined;
    requests.rejectAll("WebSocket closed");
    client.reported = {};
  }

  function handleReport({ title, data, ...message }: RobotMessage) {
    if (title !== pushes.robotInfo) return;
    const status = parseRobotStatusFromNotifyPayload(data) ?? client.reported.status;
    const battery = parseBatteryFromNotifyPayload(data) ?? client.reported.battery;
    const isRunning = parseIsRunningFromNotifyPayload(data) ?? client.reported.isRunning;
    client.reported = { status, battery, isRunning };
    client.accid = trimmedText(message.accid) || client.accid;
    onChange();
  }

  /** Resolves at once if the connection is open. */
  function connect(timeoutMs = 10_000) {
    if (connection.isConnected) return Promise.resolve();
    if (opening) return opening.done;
    let settle = {} as Omit<Opening, "done">;
    const done = new Promise<void>((resolve, reject) => (settle = { resolve, reject }));
    opening = { done, ...settle };
    connection.setOptions({ ...defaultLinkOptions, maxReconnectAttempts: 0, connectTimeout: timeoutMs });
    connection.connect(url);
    return done;
  }

  function send({ title, guid, data }: { title: string; guid: string; data: object }) {
    const frame = JSON.stringify({ accid: client.accid, title, timestamp: Date.now(), guid, data });
    connection.send(frame);
    log("→ send:", frame);
  }

  const sendAndWait: SendAndWait = async (message, matcher, timeoutMs, signal) => {
    if (signal?.aborted) return new Promise<never>(() => {});
    if (!connection.isOpen()) throw new Error("WebSocket not connected");
    const framesBefore = receivedFrames;
    // A robot without power does not close its connection. So the app gives up a connection on which nothing arrives.
    const noticeSilence = () => {
      const isSilent = connection.isConnected && receivedFrames === framesBefore;
      if (isSilent && canDetectLoss(timeoutMs)) connection.giveUpSocket("the robot is silent");
    };
    const reply = requests.wait(message, matcher, timeoutMs, noticeSilence, signal);
    send(message);
    return reply;
  };

  const client = {
    /** The id that the robot has reported. */
    accid: "",
    /** The robot's latest reports over this connection. */
    reported: {} as { status?: string; battery?: number; isRunning?: boolean },
    api: createRobotApi({ sendAndWait, sendMessage: (text) => connection.isOpen() && send(JSON.parse(text)) }),
    isConnected: () => connection.isConnected,
    connect,
    /** Messages that were already passed to the socket are still sent. */
    close() {
      connection.end();
      forget();
    },
  };
  return client;
}
