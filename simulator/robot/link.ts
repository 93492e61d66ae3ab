import { once } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";

import { type WebSocket, WebSocketServer } from "ws";

import { pause } from "../pause";
import type { Commands, Data } from "./parts/part";
import { createPresence } from "./presence";

type Answer = Data | undefined | ((data: Data) => Data | undefined);
/** How the robot answers a command. */
type Manner = {
  /** Delays the answer. If the answer was set by a test, the robot also obeys only then. */
  delayMs?: number;
  /** Delays both the start of the command and the answer. */
  startDelayMs?: number;
  /** The answer has this guid instead of the guid of the request. With "", the answer has none. */
  guid?: string;
  title?: string;
};
type Request = { title: string; guid: string; data: Data };
type Identity = { accid: string; welcomeMs: number };

/** The robot's WebSocket server. It receives requests, runs the commands, and sends messages to all connected apps. */
export async function openLink(state: Identity, address: string, port: number) {
  const presence = createPresence(state);
  // The app can check with a plain HTTP request whether there is a robot. Any answer means that there is one.
  const door = createServer((request, response) => {
    if (presence.now() === "here") response.writeHead(426).end();
    else if (presence.now() === "away") request.socket.destroy();
  });
  const server = new WebSocketServer({ server: door, verifyClient: presence.verifyClient });
  await once(door.listen(port, address), "listening");

  const received: { title: string; data: Data }[] = [];
  const frames: string[] = [];
  const answers = new Map<string, Answer>();
  const manners = new Map<string, Manner>();

  const envelope = (title: string, data: Data, guid: string) =>
    JSON.stringify({ accid: state.accid, timestamp: Date.now(), title, guid, data });
  function sendRaw(frame: string | Buffer) {
    if (presence.now() === "here") for (const client of server.clients) client.send(frame);
  }

  async function handle(socket: WebSocket, { title, guid, data }: Request, commands: Commands) {
    const command = commands[title];
    if (!command) console.error(`[robot] unknown command "${title}"`);
    const manner = manners.get(title) ?? {};
    const isSet = answers.has(title);
    const setAnswer = answers.get(title);
    const answer = typeof setAnswer === "function" ? setAnswer(data) : setAnswer;
    if (isSet && manner.delayMs) await pause(manner.delayMs);
    if (manner.startDelayMs) await pause(manner.startDelayMs);
    const isObeyed = !isSet || (answer?.result === "success" && !answer.isIgnored);
    const effect = isObeyed ? command?.(data) : undefined;
    const reply = isSet ? answer : await effect;
    if (!isSet && manner.delayMs) await pause(manner.delayMs);
    if (!reply || presence.now() !== "here") return;
    const frame = envelope(manner.title ?? title.replace("request_", "response_"), reply, manner.guid ?? guid);
    // The app may have lost the link and reconnected meanwhile.
    if (socket.readyState === socket.OPEN) socket.send(frame);
    else sendRaw(frame);
  }

  return {
    say: (title: string, data: Data, guid = "") => sendRaw(envelope(title, data, guid)),
    presence: presence.now,
    /** Starts to accept connections and requests. `greet` is called for each new connection. */
    obey(commands: Commands, greet: () => void) {
      server.on("connection", (socket) => {
        greet();
        socket.on("error", () => {});
        socket.on("message", (frame) => {
          const request = JSON.parse(String(frame)) as Request;
          frames.push(String(frame));
          received.push({ title: request.title, data: request.data });
          void handle(socket, request, commands);
        });
      });
      presence.comeBack(server);
    },
    stop() {
      // Ends the connections that a robot without power would leave open.
      presence.comeBack(server);
      server.close();
      door.close();
      server.clients.forEach((socket) => socket.terminate());
    },
    /** What tests can do to the link. */
    switches: {
      port: (server.address() as AddressInfo).port,
      /** Sends a frame of any content. */
      sendRaw,
      /** How many apps are connected. */
      listenerCount: () => server.clients.size,
      /** All requests in order, and their frames as text. */
      received,
      frames,
      /**
       * Sets the robot's answer to `title` from now on; `undefined` means no answer. The robot obeys only if the result
       * is "success", and not even then if the answer contains `isIgnored: true`.
       */
      answer(title: string, answer: Answer, manner: Manner = {}) {
        answers.set(title, answer);
        manners.set(title, manner);
      },
      /** Sets how the robot sends its real answer to `title` from now on, such as `{ title: "result", guid: "" }`. */
      manner: (title: string, manner: Manner) => void manners.set(title, manner),
      /** Restores the real answer. */
      recover(title: string) {
        answers.delete(title);
        manners.delete(title);
      },
      /** Cuts every connection, as a lost Wi-Fi does. */
      drop: () => server.clients.forEach((socket) => socket.terminate()),
      /** Every connection stays open, but nothing passes through it any more. New connections work. */
      freezeConnections() {
        for (const client of server.clients) {
          client.pause();
          client.send = () => {};
        }
      },
      /** Closes every connection properly. */
      close: () => server.clients.forEach((socket) => socket.close(1000)),
      /** The robot is gone without closing any socket. */
      losePower: () => presence.losePower(server),
      leave: () => presence.leave(server),
      comeBack: () => presence.comeBack(server),
    },
  };
}
