import type { Page } from "@playwright/test";

import { playersNow, watchPlayers } from "../e2e/players";
import { press } from "../e2e/steps";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";
import { countTimers, watchTimers } from "./timers";

/** Whether a video still plays after quick seeks, and what many tutorials leave behind. */
export async function measureTutorials(open: OpenApp): Promise<Measurement[]> {
  const { page, close } = await open();
  await watchPlayers(page);
  await watchTimers(page);
  const measurements = [...(await measureSeeks(page)), ...(await measureLeftovers(page))];
  await close();
  return measurements;
}

const goTo = (page: Page, route: string) => page.goto(new URL(route, page.url()).href);

async function measureSeeks(page: Page): Promise<Measurement[]> {
  await goTo(page, "/(course)");
  await press(page, "From the box to the first step");
  await page.getByText("0:01", { exact: true }).waitFor();
  const bar = page.getByRole("slider", { name: "Progress bar" });
  const { x, y, width, height } = (await bar.boundingBox())!;
  // The 20th seek goes to the middle of the video, which lasts 40 seconds.
  for (let i = 1; i <= 20; i++) {
    await page.mouse.click(x + width * (i === 20 ? 0.5 : ((i * 7) % 19) / 20), y + height / 2);
    await pause(60);
  }
  await pause(3_000);
  const [video] = await playersNow(page);
  const isStuck = !video?.isPlaying || (await page.getByText("Loading", { exact: true }).isVisible());
  await press(page, "Back");
  return [
    {
      name: "Distance between a video and the position chosen last, 3 s after 20 quick seeks",
      value: Math.abs((video?.at ?? Infinity) - 20),
      limit: 5,
      unit: "s",
    },
    { name: "Videos that do not play after these seeks", value: Number(isStuck), limit: 0, unit: "" },
  ];
}

/** Opens 20 tutorials one after the other, and counts the timers and players that they leave behind. */
async function measureLeftovers(page: Page): Promise<Measurement[]> {
  const leftovers = async () => {
    await pause(1_000);
    return { timers: await countTimers(page), players: (await playersNow(page)).length };
  };
  const before = await leftovers();
  /** Each tutorial, and a text that shows that it has loaded. */
  const tutorials = [
    ["From the box to the first step", "0:01"],
    ["A safe place for your robot", "1/4"],
    ["Your first dance in five minutes", "0:01"],
    ["Pairing the gamepad", "Resource version 1.4.0"],
    ["Talking with your robot", "0:01"],
  ] as const;
  for (let i = 0; i < 20; i++) {
    const [title, text] = tutorials[i % tutorials.length]!;
    await press(page, title);
    await page.getByText(text, { exact: true }).waitFor();
    await press(page, "Back");
  }
  const after = await leftovers();
  return [
    { name: "Timers that still run after 20 tutorials", value: after.timers - before.timers, limit: 0, unit: "" },
    { name: "Media players that stay after 20 tutorials", value: after.players - before.players, limit: 0, unit: "" },
  ];
}
