import { once } from "node:events";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { createServer as createSecureServer } from "node:https";
import type { AddressInfo } from "node:net";
import { pipeline, Readable } from "node:stream";
import { buffer } from "node:stream/consumers";

import { pause } from "./pause";
import type { Call, Handler, Reply, Service } from "./service";

/** Replaces the real answer. `undefined` means no answer. */
type Answer = Reply | undefined | Handler;

/** Whether a call gets through: "away" closes the connection, "powerless" leaves it open without an answer. */
export type Presence = "here" | "away" | "powerless";

/** Serves endpoints over HTTP, or over HTTPS with a certificate. Use `answer` and `delay` to simulate failures. */
export async function serve(
  service: Service,
  address: string,
  port: number,
  presenceFor: (call: Call) => Presence = () => "here",
  certificate?: { key: string; cert: string },
) {
  const endpoints = Object.entries(service).map(([name, handler]) => ({ name, handler, pattern: patternOf(name) }));
  const received: Call[] = [];
  const answers = new Map<string, Answer>();
  let delayMs = 0;

  async function reply(call: Call): Promise<Reply | undefined> {
    const line = `${call.method} ${call.path}`;
    for (const { name, handler, pattern } of endpoints) {
      const match = pattern.exec(line);
      if (!match) continue;
      const params = Object.entries(match.groups ?? {});
      call.params = Object.fromEntries(params.map(([key, value]) => [key, decodeURIComponent(value)]));
      if (!answers.has(name)) return handler(call);
      const answer = answers.get(name);
      return typeof answer === "function" ? answer(call) : answer;
    }
    return { status: 404, body: { message: `Nothing answers at ${line}` } };
  }

  const respond = async (request: IncomingMessage, response: ServerResponse) => {
    if (answersPreflight(request, response)) return;
    const call = await readCall(request).catch(() => undefined);
    // The call is incomplete if the caller has disconnected.
    if (!call) return;
    if (!isByHand(call)) {
      if (presenceFor(call) === "away") return void request.socket.destroy();
      if (presenceFor(call) === "powerless") return;
      received.push(call);
      if (delayMs) await pause(delayMs);
    }
    const answer = await reply(call).catch((error): Reply => {
      console.error(`[simulator] ${call.method} ${call.path}`, error);
      return { status: 500, body: { message: "Internal error" } };
    });
    if (!answer) return;
    response.writeHead(answer.status ?? 200, { "Content-Type": "application/json", ...answer.headers });
    // A stream ends when the caller disconnects.
    if (answer.body instanceof Readable) return void pipeline(answer.body, response, () => {});
    response.end(answer.headers?.["Content-Type"] ? answer.body : (JSON.stringify(answer.body) ?? ""));
  };
  const server = certificate ? createSecureServer(certificate, respond) : createServer(respond);
  const listen = async (at: number) => {
    server.listen(at, address);
    await once(server, "listening");
  };
  await listen(port);
  const taken = (server.address() as AddressInfo).port;

  return {
    port: taken,
    received,
    /** Sets the answer of an endpoint, such as "GET /main/api/v1/users/me", from now on. */
    answer: (endpoint: string, answer: Answer) => void answers.set(endpoint, answer),
    /** Restores the real answer. */
    recover: (endpoint: string) => void answers.delete(endpoint),
    delay: (milliseconds: number) => void (delayMs = milliseconds),
    stop: () => {
      server.close();
      server.closeAllConnections();
    },
    /** Serves again after `stop`. */
    start: () => listen(taken),
  };
}

/** Before a page calls another origin, the browser asks whether it may. */
function answersPreflight(request: IncomingMessage, response: ServerResponse) {
  response.setHeader("Access-Control-Allow-Origin", "*");
  response.setHeader("Access-Control-Allow-Headers", "*, Authorization");
  response.setHeader("Access-Control-Allow-Methods", "*");
  response.setHeader("Access-Control-Max-Age", "600");
  if (request.method !== "OPTIONS") return false;
  response.writeHead(204).end();
  return true;
}

/** Calls that control the simulator itself. They are neither delayed nor cut off. */
const isByHand = ({ path }: Call) => /^\/(cloud|phone|robot)\b/.test(path);

/** `:name` stands for one segment of the path, `:name*` for all the rest. */
const patternOf = (name: string) =>
  new RegExp(`^${name.replace(/:(\w+)(\*?)/g, (_, key, rest) => `(?<${key}>${rest ? ".+" : "[^/]+"})`)}$`);

async function readCall(request: IncomingMessage): Promise<Call> {
  const { pathname, searchParams } = new URL(request.url ?? "/", "http://cloud");
  const bytes = await buffer(request);
  return {
    method: request.method ?? "GET",
    path: pathname,
    params: {},
    query: searchParams,
    headers: request.headers,
    token: request.headers.authorization?.replace("Bearer ", ""),
    bytes,
    body: parse(bytes.toString()),
  };
}

function parse(body: string): unknown {
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}
