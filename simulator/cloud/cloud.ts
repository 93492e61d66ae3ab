import { once } from "node:events";
import { createServer, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { text } from "node:stream/consumers";

import { createAccounts } from "./accounts";
import { createPhone } from "./phone";
import type { Call, Handler, Reply, Service } from "./service";

/** What a test or a person wants instead of the true answer; `undefined` is silence. */
type Answer = Reply | undefined | Handler;

/**
 * The cloud services, and the phone that the app runs on, on this machine: one path for each service.
 * Everything has real state; `answer` and `delay` make it misbehave.
 */
export async function startCloud(address = "localhost", port = 7100) {
  const accounts = createAccounts();
  const phone = createPhone();
  const endpoints = Object.entries({ ...accounts.service, ...phone.service } satisfies Service).map(
    ([name, handler]) => ({ name, handler, pattern: patternOf(name) }),
  );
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

  const server = createServer(async (request, response) => {
    response.setHeader("Access-Control-Allow-Origin", "*");
    response.setHeader("Access-Control-Allow-Headers", "*, Authorization");
    response.setHeader("Access-Control-Allow-Methods", "*");
    response.setHeader("Access-Control-Max-Age", "600");
    if (request.method === "OPTIONS") return response.writeHead(204).end();
    const call = await readCall(request);
    if (!call.path.startsWith("/phone")) received.push(call);
    if (delayMs) await new Promise((resolve) => setTimeout(resolve, delayMs));
    const answer = await reply(call);
    if (!answer) return;
    response.writeHead(answer.status ?? 200, { "Content-Type": "application/json", ...answer.headers });
    response.end(answer.body === undefined ? "" : JSON.stringify(answer.body));
  });
  server.listen(port, address);
  await once(server, "listening");

  return {
    port: (server.address() as AddressInfo).port,
    accounts,
    phone: phone.state,
    /** All calls to the cloud, in order. */
    received,
    /** What an endpoint, such as "GET /main/api/v1/users/me", says from now on. */
    answer: (endpoint: string, answer: Answer) => void answers.set(endpoint, answer),
    /** Back to the true answer. */
    recover: (endpoint: string) => void answers.delete(endpoint),
    /** Slows every answer. */
    delay: (milliseconds: number) => void (delayMs = milliseconds),
    stop: () => {
      server.close();
      server.closeAllConnections();
    },
  };
}

export type Cloud = Awaited<ReturnType<typeof startCloud>>;

const patternOf = (name: string) => new RegExp(`^${name.replace(/:(\w+)/g, "(?<$1>[^/]+)")}$`);

async function readCall(request: IncomingMessage): Promise<Call> {
  const { pathname, searchParams } = new URL(request.url ?? "/", "http://cloud");
  const body = await text(request);
  return {
    method: request.method ?? "GET",
    path: pathname,
    params: {},
    query: searchParams,
    headers: request.headers,
    token: request.headers.authorization?.replace("Bearer ", ""),
    body: parse(body),
  };
}

function parse(body: string): unknown {
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}
