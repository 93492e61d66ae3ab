import type { Page } from "@playwright/test";

import { measureSync, playersNow, watchPlayers } from "../e2e/players";
import { press } from "../e2e/steps";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";
import { countTimers, watchTimers } from "./timers";

/** How well the music and the video of a preview stay in sync, and what many previews leave behind. */
export async function measurePreviews(open: OpenApp): Promise<Measurement[]> {
  const { page, close } = await open();
  await watchPlayers(page);
  await watchTimers(page);
  const measurements = [await measureSoundDelay(page), ...(await measureLeftovers(page))];
  await close();
  return measurements;
}

/** In milliseconds: after a start or a seek, the music and the video may need this time to be in sync. */
const SETTLING_MS = 1_500;

/** Plays a preview from start to end, with a seek in between. */
async function measureSoundDelay(page: Page): Promise<Measurement> {
  await page.goto(new URL("/(console)?source=choreography&id=Summer-Party", page.url()).href);
  await page.getByText("0:24", { exact: true }).waitFor();
  await press(page, "Preview");
  let apart = 0;
  let videos = "";
  let changedAt = performance.now();
  const start = changedAt;
  let hasSought = false;
  while (videos !== "" || performance.now() - start < SETTLING_MS) {
    const heard = await measureSync(page);
    if (heard.files.join() !== videos) changedAt = performance.now();
    videos = heard.files.join();
    if (performance.now() - changedAt > SETTLING_MS) apart = Math.max(apart, Math.abs(heard.ahead));
    if (!hasSought && performance.now() - start > 10_000) {
      hasSought = true;
      changedAt = performance.now();
      await page
        .getByRole("slider")
        .first()
        .click({ position: { x: 50, y: 12 } });
    }
    await pause(50);
  }
  if (!hasSought) throw new Error("The preview has not played for ten seconds");
  return {
    name: "Largest distance between the music and the video of a preview",
    value: apart * 1_000,
    limit: 400,
    unit: "ms",
  };
}

/**
 * Opens previews one after the other, with a return to the home screen after every ten. Counts the timers and players
 * that they leave behind.
 */
async function measureLeftovers(page: Page): Promise<Measurement[]> {
  await page.goto(new URL("/home", page.url()).href);
  const enter = page.getByRole("button", { name: /Control Center/ });
  const leftovers = async () => {
    await enter.waitFor();
    await pause(1_000);
    return { timers: await countTimers(page), players: (await playersNow(page)).length };
  };
  const before = await leftovers();
  const rows = ["Disco Fever", "Street Groove", "Tai Chi, 24 Forms", "Cheer Squad"];
  for (let i = 0; i < 60; i++) {
    if (i % 10 === 0) await enter.click();
    await press(page, rows[i % rows.length]!);
    await press(page, "Preview");
    await page.getByText("0:01", { exact: true }).waitFor();
    if (i % 10 === 9) await press(page, "Home");
  }
  const after = await leftovers();
  return [
    { name: "Timers that still run after 60 previews", value: after.timers - before.timers, limit: 0, unit: "" },
    { name: "Media players that stay after 60 previews", value: after.players - before.players, limit: 0, unit: "" },
  ];
}
