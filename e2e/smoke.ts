import { spawn } from "node:child_process";

import { chromium } from "@playwright/test";

import { findChromium } from "./findChromium";

/** Starts the app with `npm start`, and opens it in a browser. */
async function smoke() {
  const started = Date.now();
  const start = spawn("npm", ["start"], { stdio: ["ignore", "pipe", "inherit"], detached: true });
  try {
    const address = await new Promise<string>((resolve, reject) => {
      let output = "";
      start.stdout.on("data", (text) => {
        process.stdout.write(text);
        output += text;
        const address = /The app +(http\S+)/.exec(output)?.[1];
        if (address) resolve(address);
      });
      start.on("exit", (code) => reject(new Error(`npm start ended with ${code}`)));
    });
    console.log(`Ready after ${Math.round((Date.now() - started) / 1_000)} s`);
    const browser = await chromium.launch({ executablePath: findChromium() });
    const page = await browser.newPage({ viewport: { width: 1280, height: 800 }, locale: "en-US" });
    await page.goto(address);
    await page.getByRole("button").first().waitFor({ timeout: 60_000 });
    console.log(`Opened: ${page.url()}`);
    await browser.close();
  } finally {
    // npm, the simulator and the bundler are one process group.
    if (start.pid) process.kill(-start.pid, "SIGTERM");
  }
}

smoke().then(
  () => process.exit(0),
  (error) => {
    console.error(error);
    process.exit(1);
  },
);
