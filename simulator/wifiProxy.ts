import { once } from "node:events";
import { connect, createServer, type Socket } from "node:net";

import { pause } from "./pause";

const POLL_MS = 20;

/**
 * Forwards each new connection to the port that `portNow` returns. While `portNow` returns another port, or none, the
 * connection holds back its data. Neither side notices this, as when a tablet leaves a Wi-Fi.
 */
export async function startWifiProxy(address: string, port: number, portNow: () => number | undefined) {
  const sockets = new Set<Socket>();
  let isOver = false;
  async function until(isReached: () => boolean) {
    while (!isOver && !isReached()) await pause(POLL_MS);
  }
  function keep(socket: Socket) {
    sockets.add(socket);
    // Each frame has to be sent at once, since a stop may not wait.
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
        // Data that was still held back when the connection closed is lost.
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
