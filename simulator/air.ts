import { once } from "node:events";
import { connect, createServer, type Socket } from "node:net";

import { pause } from "./pause";

const LOOK_AGAIN_MS = 20;

/**
 * Leads whoever connects at an address to the port that `portNow` names. While that is another one, or none, what is said
 * waits, and no end learns anything: so it is when a phone leaves a Wi-Fi.
 */
export async function openAir(address: string, port: number, portNow: () => number | undefined) {
  const sockets = new Set<Socket>();
  let isOver = false;
  async function until(isReached: () => boolean) {
    while (!isOver && !isReached()) await pause(LOOK_AGAIN_MS);
  }
  function keep(socket: Socket) {
    sockets.add(socket);
    // Frames are small, and every millisecond counts.
    socket.setNoDelay(true);
    socket.on("error", () => {});
    socket.on("close", () => sockets.delete(socket));
    return socket;
  }

  const server = createServer((near) => {
    keep(near);
    let far: Socket | undefined;
    let target: number | undefined;
    const isInReach = () => !!far && portNow() === target;
    function pass(from: Socket, to: () => Socket | undefined) {
      let held: Buffer[] = [];
      from.on("data", (chunk: Buffer) => {
        held.push(chunk);
        if (held.length === 1) void until(isInReach).then(() => held.splice(0).forEach((part) => to()?.write(part)));
      });
      from.on("close", () => {
        // What had not got out by then never will.
        held = [];
        void until(isInReach).then(() => to()?.end());
      });
    }
    pass(near, () => far);
    void until(() => near.destroyed || portNow() !== undefined).then(() => {
      target = portNow();
      if (near.destroyed || target === undefined) return;
      far = keep(connect(target, "127.0.0.1"));
      pass(far, () => near);
    });
  });
  server.listen(port, address);
  await once(server, "listening");
  return () => {
    isOver = true;
    server.close();
    sockets.forEach((socket) => socket.destroy());
  };
}
