import { spawnSync } from "node:child_process";
import { readdirSync, statSync } from "node:fs";
import { gzipSync } from "node:zlib";

import { pause } from "../simulator/pause";
import { openBarePage } from "./bareBrowser";
import type { Measurement, OpenApp, OpenedApp } from "./measurement";

/** How much a new user has to load, and how long it takes until the first button works. */
export async function measureStart(open: OpenApp): Promise<Measurement[]> {
  const app = await open("/login");
  const address = new URL("/", app.page.url()).href;
  const size = await sizeOfScripts(app, address);
  const time = await timeToPress(address);
  await app.close();
  return [
    { name: "Scripts that the first screen needs, compressed", value: size / 1e6, limit: 1.1, unit: "MB" },
    {
      name: "Time until the sign-in screen reacts to a press, CPU slowed 4 times",
      value: time,
      limit: 2_000,
      unit: "ms",
    },
    { name: "Android bundle", value: sizeOfAndroidBundle() / 1e6, limit: 10, unit: "MB" },
  ];
}

async function sizeOfScripts({ page }: OpenedApp, address: string) {
  const context = await page.context().browser()!.newContext({ locale: "en-US" });
  const newcomer = await context.newPage();
  const scripts: Promise<number>[] = [];
  newcomer.on("response", (response) => {
    if (response.request().resourceType() !== "script") return;
    scripts.push(response.body().then((body) => gzipSync(body).length));
  });
  await newcomer.goto(address);
  await newcomer.getByRole("button", { name: "Email login" }).waitFor();
  return (await Promise.all(scripts)).reduce((sum, length) => sum + length, 0);
}

/** A script for the page: from the start, it presses a button until the app reacts. */
const pressing = `const timer = setInterval(() => {
  const buttonOf = (text) => [...document.querySelectorAll("[role=button]")].find((button) => button.textContent.startsWith(text));
  if (buttonOf("Phone login")) {
    clearInterval(timer);
    globalThis.answeredAt = performance.now();
  } else buttonOf("Email login")?.click();
}, 20)`;

async function timeToPress(address: string) {
  const page = await openBarePage();
  await page.send("Page.enable");
  await page.send("Page.addScriptToEvaluateOnNewDocument", { source: pressing });
  await page.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.send("Page.navigate", { url: address });
  await pause(10_000);
  const expression = "globalThis.answeredAt ?? 10_000";
  const { result } = await page.send<{ result: { value: number } }>("Runtime.evaluate", { expression });
  await page.close();
  return result.value;
}

function sizeOfAndroidBundle() {
  const folder = "dist-bench/android";
  const { status } = spawnSync("expo", ["export", "-p", "android", "--output-dir", folder], { stdio: "ignore" });
  if (status) throw new Error("The Android bundle cannot be built");
  const files = readdirSync(folder, { recursive: true, encoding: "utf8" }).filter((file) => file.endsWith(".hbc"));
  return files.reduce((sum, file) => sum + statSync(`${folder}/${file}`).size, 0);
}
