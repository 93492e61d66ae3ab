import type { IncomingMessage } from "node:http";

import type { WebSocketServer } from "ws";

import type { Presence } from "../serve";

/**
 * Whether the robot can be reached. Without power, the robot neither closes connections nor answers: open connections
 * stay open and silent, and new ones have to wait.
 */
export function createPresence(state: { welcomeMs: number }) {
  // The robot can't be reached until its parts are ready.
  let presence: Presence = "away";
  const waiting: IncomingMessage[] = [];

  return {
    verifyClient({ req }: { req: IncomingMessage }, decide: (isWelcome: boolean, code?: number) => void) {
      const welcome = () => decide(presence === "here", 503);
      if (presence === "powerless") waiting.push(req);
      else if (state.welcomeMs) setTimeout(welcome, state.welcomeMs);
      else welcome();
    },
    now: () => presence,
    losePower(server: WebSocketServer) {
      presence = "powerless";
      for (const client of server.clients) client.pause();
    },
    /** Drops every connection, and accepts no new ones. */
    leave(server: WebSocketServer) {
      presence = "away";
      for (const client of server.clients) client.terminate();
    },
    comeBack(server: WebSocketServer) {
      if (presence === "powerless") for (const client of server.clients) client.terminate();
      for (const { socket } of waiting.splice(0)) socket.destroy();
      presence = "here";
    },
  };
}
