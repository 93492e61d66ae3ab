import { once } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { buffer } from "node:stream/consumers";

import { answersPreflight } from "../serve";

/** The robot's files, by address: PUT writes, POST …?delete removes a file or a folder, GET …?ls lists a folder. */
export async function startFileServer(address: string, port = 3923) {
  const files = new Map<string, Buffer>();

  const server = createServer(async (request, response) => {
    if (answersPreflight(request, response)) return;
    const { pathname, searchParams } = new URL(request.url ?? "/", "http://robot");
    const path = decodeURIComponent(pathname);
    const folder = path.endsWith("/") ? path : `${path}/`;
    const inside = [...files.keys()].filter((file) => file.startsWith(folder));
    const reply = (status: number, body: string | Buffer = "") => response.writeHead(status).end(body);

    if (request.method === "PUT") {
      const isTaken = files.has(path) && !searchParams.has("replace") && !request.headers.replace;
      if (isTaken) return reply(409, "The file exists");
      files.set(path, await buffer(request));
      return reply(201);
    }
    if (request.method === "POST" && searchParams.has("delete")) {
      for (const file of [path, ...inside]) files.delete(file);
      return reply(200);
    }
    if (request.method === "GET" && searchParams.has("ls")) {
      const names = inside.map((file) => file.slice(folder.length)).filter((name) => !name.includes("/"));
      return reply(200, JSON.stringify({ files: names.map((name) => ({ href: name })) }));
    }
    const file = request.method === "GET" && files.get(path);
    return file ? reply(200, file) : reply(404, "No such file");
  });
  server.listen(port, address);
  await once(server, "listening");

  return {
    port: (server.address() as AddressInfo).port,
    /** By address, such as "/imptdata/speech_playback/song.mp3". */
    files,
    stop: () => {
      server.close();
      server.closeAllConnections();
    },
  };
}
