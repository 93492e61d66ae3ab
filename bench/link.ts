import { expect, type Page } from "@playwright/test";

import { pause } from "../simulator/pause";
import type { Measurement, OpenApp, OpenedApp } from "./measurement";
import { floodWithReports } from "./floodWithReports";
import { countFrames } from "./frames";
import { countTimers, watchTimers } from "./timers";

const chip = (page: Page) => page.getByRole("button", { name: "Robot Status" });
const shows = (page: Page, battery: string) => chip(page).getByText(`${battery}%`).waitFor({ timeout: 10_000 });

async function timeOf(work: () => Promise<unknown>) {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** How the link copes with many reports, and how soon the app shows a lost link and recovers from it. */
export async function measureLink(open: OpenApp): Promise<Measurement[]> {
  const app = await open();
  await watchTimers(app.page);
  await app.page.reload();
  await shows(app.page, "86");
  const measurements = [...(await measureFloods(app)), ...(await measureDrops(app))];
  await app.close();
  return measurements;
}

async function measureFloods(app: OpenedApp): Promise<Measurement[]> {
  const { page, slowDown } = app;
  await slowDown(4);
  await floodWithReports(app, 500, 3);
  const before = await heapSize(page);
  const frames = countFrames(page, 10);
  const newest = await floodWithReports(app, 500, 10);
  const delay = await timeOf(() => shows(page, newest));
  const framesPerSecond = await frames;
  const growth = (await heapSize(page)) - before;

  const flooding = floodWithReports(app, 2_000, 5);
  await pause(2_000);
  const reaction = await timeOf(async () => {
    await chip(page).click();
    await page.getByRole("alertdialog").waitFor();
  });
  const newestOfMany = await flooding;
  await page.getByRole("alertdialog").getByRole("button", { name: "Close" }).first().click();
  const delayOfMany = await timeOf(() => shows(page, newestOfMany));
  await slowDown(1);
  return [
    {
      name: "Frame rate while the robot reports 500 times a second, CPU slowed 4 times",
      value: framesPerSecond,
      limit: 50,
      isAtLeast: true,
      unit: "fps",
    },
    { name: "Time until the last of these reports is shown", value: delay, limit: 500, unit: "ms" },
    { name: "Memory that these reports leave in use", value: growth, limit: 2, unit: "MB" },
    {
      name: "Time to open a dialog while the robot reports 2000 times a second",
      value: reaction,
      limit: 1_000,
      unit: "ms",
    },
    { name: "Time until the last of the 2000 reports a second is shown", value: delayOfMany, limit: 1_000, unit: "ms" },
  ];
}

async function measureDrops({ page, robot }: OpenedApp): Promise<Measurement[]> {
  const toast = page.getByText("Connection lost, retrying...");
  const leftovers = async () => ({
    timers: await countTimers(page),
    views: await page.locator("[role=alert], [role=status], [aria-modal]").count(),
  });
  const before = await leftovers();
  let shown = 0;
  let back = 0;
  for (let drop = 0; drop < 10; drop++) {
    robot.leave();
    shown = Math.max(shown, await timeOf(() => toast.waitFor()));
    await pause(500);
    robot.comeBack();
    const comesBack = timeOf(() => shows(page, robot.state.battery));
    back = Math.max(back, await comesBack);
    await expect(toast).toHaveCount(0);
  }
  await pause(1_000);
  const after = await leftovers();
  return [
    { name: "Time until a lost link is shown, the longest of ten", value: shown, limit: 1_000, unit: "ms" },
    {
      name: "Time from the return of the robot to its first report on the screen, the longest of ten",
      value: back,
      limit: 2_000,
      unit: "ms",
    },
    {
      name: "Toasts and overlays that stay after ten lost links",
      value: after.views - before.views,
      limit: 0,
      unit: "",
    },
    { name: "Timers that still run after ten lost links", value: after.timers - before.timers, limit: 0, unit: "" },
  ];
}

async function heapSize(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("HeapProfiler.collectGarbage");
  const { usedSize } = await devTools.send("Runtime.getHeapUsage");
  await devTools.detach();
  return usedSize / 1_000_000;
}
