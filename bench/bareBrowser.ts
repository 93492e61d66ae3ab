import { spawn } from "node:child_process";
import { mkdtempSync } from "node:fs";
import { rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";

import WebSocket from "ws";

import { findChromium } from "../e2e/findChromium";

/**
 * Opens a page without Playwright, and controls it through a socket. Playwright adds scripts to each page, records all
 * replies, and stores the stack of every error. With the CPU slowed four times, each of these can take a third of a
 * second. `args` are further arguments for the browser.
 */
export async function openBarePage(args: string[] = []) {
  const profile = mkdtempSync(join(tmpdir(), "bench-"));
  const flags = ["--headless", "--remote-debugging-port=0", "--no-first-run", "--lang=en-US", "--window-size=1280,800"];
  const asRoot = process.getuid?.() === 0 ? ["--no-sandbox"] : [];
  const browser = spawn(findChromium(), [...flags, ...asRoot, ...args, `--user-data-dir=${profile}`, "about:blank"]);
  // Ends the browser even if the measure fails before it calls `close`.
  process.once("exit", () => browser.kill());
  const port = await new Promise<string>((resolve) =>
    browser.stderr.on("data", (text) => {
      const port = /DevTools listening on ws:\/\/[^:]+:(\d+)/.exec(String(text))?.[1];
      if (port) resolve(port);
    }),
  );
  const targets = (await (await fetch(`http://127.0.0.1:${port}/json`)).json()) as Record<string, string>[];
  const socket = new WebSocket(targets.find(({ type }) => type === "page")!.webSocketDebuggerUrl!);
  await new Promise((resolve) => socket.once("open", resolve));

  const replies = new Map<number, (result: never) => void>();
  socket.on("message", (frame) => {
    const { id, result } = JSON.parse(String(frame));
    replies.get(id)?.(result as never);
    replies.delete(id);
  });
  let latestId = 0;
  return {
    send: <Result>(method: string, params: object = {}) =>
      new Promise<Result>((resolve) => {
        replies.set(++latestId, resolve);
        socket.send(JSON.stringify({ id: latestId, method, params }));
      }),
    async close() {
      const ended = new Promise((resolve) => browser.once("exit", resolve));
      browser.kill();
      await ended;
      // The browser's helper processes may still write to this folder. If it can't be deleted, it stays among the
      // system's temporary files.
      await rm(profile, { recursive: true, force: true, maxRetries: 9, retryDelay: 100 }).catch(() => {});
    },
  };
}
