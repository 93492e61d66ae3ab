import { randomUUID } from "node:crypto";
import { Readable } from "node:stream";

import { pause } from "../../pause";
import type { Call, Reply, Service } from "../../service";

export type StoredFile = { type: string; read: () => Buffer };
/** By the names under which they were stored. */
export type Files = Map<string, StoredFile>;
export type Storage = ReturnType<typeof createStorage>;

/** The film of a work, or the first of its clips. */
export const filmOf = (addresses: Record<string, string>) =>
  Object.entries(addresses).find(([name]) => name.endsWith(".mp4"))?.[1] ?? "";

const page = (status: number, title: string): Reply => ({
  status,
  headers: { "Content-Type": "text/html" },
  body: `<!doctype html><title>${title}</title><h1>${status} ${title}</h1>`,
});

/** Hands stored files out at addresses that are new in each reply and hold for a while only. */
export function createStorage() {
  const given = new Map<string, { open: () => StoredFile | undefined; endsAt: number }>();
  const manner = {
    lifeMs: 3_600_000,
    delayMs: 0,
    bytesPerSecond: Infinity,
    /** The part of each film or song that is sent before it stops, 0 to 1. It goes on once this is more. */
    sentShare: 1,
  };

  const service: Service = {
    "GET /content/files/:key/:name": async ({ params, headers }) => {
      if (manner.delayMs) await pause(manner.delayMs);
      const entry = given.get(params.key!);
      if (!entry || entry.endsAt < Date.now()) return page(403, "Forbidden");
      const file = entry.open();
      if (!file) return page(404, "Not Found");
      const reply = answerWith(file, headers.range);
      // Pictures would hold all of a browser's connections.
      const isQuick = manner.bytesPerSecond === Infinity && manner.sentShare === 1;
      if (isQuick || file.type.startsWith("image/")) return reply;
      return { ...reply, body: Readable.from(bitByBit(reply)) };
    },
  };
  async function* bitByBit({ headers, body }: Reply) {
    const bytes = body as Buffer;
    const [, from = 0, size = bytes.length] = /(\d+)-\d+\/(\d+)$/.exec(headers!["Content-Range"] ?? "") ?? [];
    for (let sent = 0; sent < bytes.length; await pause(20)) {
      const end = Math.min(sent + manner.bytesPerSecond / 50, Number(size) * manner.sentShare - Number(from));
      const next = Math.max(sent, Math.floor(Math.min(end, bytes.length)));
      // Also with nothing to send: only here is it noticed that the caller has hung up.
      yield bytes.subarray(sent, next);
      sent = next;
    }
  }
  function addressTo({ headers }: Call, name: string, open: () => StoredFile | undefined) {
    const key = randomUUID();
    given.set(key, { open, endsAt: Date.now() + manner.lifeMs });
    return `http://${headers.host}/content/files/${key}/${encodeURIComponent(name)}`;
  }
  return {
    service,
    manner,
    addressOf: (call: Call, name: string, file: StoredFile) => addressTo(call, name, () => file),
    /** A file that is replaced has its new content at the old address. */
    addressesOf: (call: Call, files: Files): Record<string, string> =>
      Object.fromEntries([...files.keys()].map((name) => [name, addressTo(call, name, () => files.get(name))])),
    /** Whether an address that was given still leads to its file. */
    holds: (address: string) => (given.get(address.split("/").at(-2)!)?.endsAt ?? 0) >= Date.now(),
    /** Films and songs come slowly, stop halfway, or come as they should. */
    slow: () => Object.assign(manner, { bytesPerSecond: 20_000 }),
    stall: () => Object.assign(manner, { sentShare: 0.5 }),
    hurry: () => Object.assign(manner, { bytesPerSecond: Infinity, sentShare: 1 }),
    /** No address that was given so far holds any longer. */
    expire: () => given.clear(),
  };
}

/** The file, or the part of it that a player asks for. */
function answerWith({ type, read }: StoredFile, range?: string): Reply {
  const bytes = read();
  const asked = /^bytes=(\d+)-(\d*)$/.exec(range ?? "");
  const headers = { "Content-Type": type, "Accept-Ranges": "bytes" };
  if (!asked) return { headers: { ...headers, "Content-Length": `${bytes.length}` }, body: bytes };
  const from = Number(asked[1]);
  const to = Math.min(asked[2] ? Number(asked[2]) : Infinity, bytes.length - 1);
  if (from > to) return { status: 416, headers: { ...headers, "Content-Range": `bytes */${bytes.length}` }, body: "" };
  return {
    status: 206,
    headers: {
      ...headers,
      "Content-Range": `bytes ${from}-${to}/${bytes.length}`,
      "Content-Length": `${to + 1 - from}`,
    },
    body: bytes.subarray(from, to + 1),
  };
}
