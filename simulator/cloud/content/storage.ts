import { randomUUID } from "node:crypto";
import { Readable } from "node:stream";

import { pause } from "../../pause";
import type { Call, Reply, Service } from "../../service";

export type StoredFile = { type: string; read: () => Buffer };
/** The files of a work, by the names under which they were stored. */
export type Files = Map<string, StoredFile>;
export type Storage = ReturnType<typeof createStorage>;

/** The address of a work's video. If the work has several clips, this is the first one. */
export const videoOf = (addresses: Record<string, string>) =>
  Object.entries(addresses).find(([name]) => name.endsWith(".mp4"))?.[1] ?? "";

const page = (status: number, title: string): Reply => ({
  status,
  headers: { "Content-Type": "text/html" },
  body: `<!doctype html><title>${title}</title><h1>${status} ${title}</h1>`,
});

const ADDRESS_LIFE_MS = 3_600_000;

/** Serves stored files at temporary addresses, which are different in each reply. */
export function createStorage() {
  const given = new Map<string, { open: () => StoredFile | undefined; endsAt: number }>();
  /** How files are sent. Tests may change this. */
  const manner = {
    delayMs: 0,
    /** The speed of all files except pictures. */
    bytesPerSecond: Infinity,
    /**
     * From 0 to 1: the share of each file that is sent before the transfer stops. The transfer continues when the share
     * is raised. Pictures are always sent completely.
     */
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
      // Pictures are always sent at once: slow ones would block all of the browser's connections.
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
      // This `yield` is needed even if there is nothing to send: only here does the stream notice that the caller has
      // disconnected.
      yield bytes.subarray(sent, next);
      sent = next;
    }
  }
  function addressTo({ headers }: Call, name: string, open: () => StoredFile | undefined) {
    const key = randomUUID();
    given.set(key, { open, endsAt: Date.now() + ADDRESS_LIFE_MS });
    return `http://${headers.host}/content/files/${key}/${encodeURIComponent(name)}`;
  }
  return {
    service,
    manner,
    addressOf: (call: Call, name: string, file: StoredFile) => addressTo(call, name, () => file),
    /** If a file is replaced, its old address returns the new content. */
    addressesOf: (call: Call, files: Files): Record<string, string> =>
      Object.fromEntries([...files.keys()].map((name) => [name, addressTo(call, name, () => files.get(name))])),
    /** Whether an address is still valid. */
    holds: (address: string) => (given.get(address.split("/").at(-2)!)?.endsAt ?? 0) >= Date.now(),
    /** Makes all addresses invalid that were sent so far. They then answer 403 with an HTML page. */
    expire: () => given.clear(),
  };
}

/** The file, or the part of it that a player has requested. */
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
