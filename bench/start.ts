import { spawnSync } from "node:child_process";
import { readdirSync, statSync } from "node:fs";
import { gzipSync } from "node:zlib";

import type { Figure, Open } from "./figure";

/** How much is loaded, and how long it takes, until a newcomer can press something. */
export async function measureStart(open: Open): Promise<Figure[]> {
  const app = await open("/login");
  const address = new URL("/", app.page.url()).href;
  await app.page.goto("about:blank");
  const context = await app.page.context().browser()!.newContext({ locale: "en-US" });
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  const scripts: Promise<number>[] = [];
  page.on("response", (response) => {
    if (response.request().resourceType() !== "script") return;
    scripts.push(response.body().then((body) => gzipSync(body).length));
  });

  const start = performance.now();
  await page.goto(address, { waitUntil: "commit" });
  await page.getByRole("button", { name: "Email login" }).click();
  await page.getByRole("button", { name: "Phone login" }).waitFor();
  const time = performance.now() - start;
  const size = (await Promise.all(scripts)).reduce((sum, length) => sum + length, 0);
  await app.close();
  return [
    { name: "Scripts before the first usable screen, gzipped", value: size / 1e6, limit: 1.1, unit: "MB" },
    { name: "Until sign-in takes a press, processor slowed four times", value: time, limit: 2_000, unit: "ms" },
    { name: "Android bundle", value: androidBundle() / 1e6, limit: 10, unit: "MB" },
  ];
}

function androidBundle() {
  const folder = "dist-bench/android";
  const { status } = spawnSync("expo", ["export", "-p", "android", "--output-dir", folder], { stdio: "ignore" });
  if (status) throw new Error("The Android bundle cannot be built");
  const files = readdirSync(folder, { recursive: true, encoding: "utf8" }).filter((file) => file.endsWith(".hbc"));
  return files.reduce((sum, file) => sum + statSync(`${folder}/${file}`).size, 0);
}
