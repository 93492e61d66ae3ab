import type { Page } from "@playwright/test";

import { measureSync, playersNow, watchPlayers } from "../e2e/players";
import { press } from "../e2e/steps";
import { type Touch, touchScreen } from "../e2e/touchScreen";
import type { Cloud } from "../simulator/cloud/cloud";
import { mediaFile, textFile } from "../simulator/cloud/content/media";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";
import { finger, moveFor } from "./fingers";
import { countFrames } from "./frames";
import { percentile } from "./percentile";
import { countTimers, watchTimers } from "./timers";

export const editorRoute = (work: string) => `/(creation)/choreograph?danceName=${work}`;
export const untilWorkLoaded = (page: Page) =>
  page.getByText("Work loaded onto the timeline").waitFor({ timeout: 90_000 });

/** How smoothly a long choreography moves, and how well its tracks stay in sync. */
export async function measureChoreography(open: OpenApp): Promise<Measurement[]> {
  return [
    ...(await measureFrames(open)),
    await measureSoundDelays(open),
    await measureFreezes(open),
    ...(await measureLeftovers(open)),
  ];
}

/** Stores a choreography that lasts five minutes, with a hundred clips, and music throughout. */
function storeLongWork({ content, accounts }: Cloud) {
  const names = Array.from({ length: 100 }, (_, i) => `clip-${i}.mp4`);
  const song = { file: "bright_morning.mp3", displayLabel: "bright_morning", clipStartSec: 0 };
  const material = {
    version: 1,
    actionNames: names.map(() => "wave"),
    video: names.map((file, i) => ({ file, displayLabel: `Step ${i + 1}`, timelineDurationSec: 3 })),
    audio: Array.from({ length: 20 }, () => ({ ...song, clipEndSec: 15, timelineDurationSec: 15 })),
  };
  const [owner] = accounts.accounts;
  content.works.add({
    owner: owner!,
    robotType: "HU_Q73_01",
    kind: "choreography",
    name: "Long",
    displayName: "Long",
    duration: 300,
    modifiedAt: new Date().toISOString(),
    files: new Map([
      ...names.map((name) => [name, mediaFile("videos/bow.mp4")] as const),
      [song.file, mediaFile(`songs/${song.file}`)],
      ["source_material.txt", textFile("source_material.txt", JSON.stringify(material))],
    ]),
  });
}

async function measureFrames(open: OpenApp): Promise<Measurement[]> {
  const { page, cloud, slowDown, close } = await open("/home");
  storeLongWork(cloud);
  await page.goto(new URL(editorRoute("Long"), page.url()).href);
  await untilWorkLoaded(page);
  const touch = await touchScreen(page);
  await pause(3_500);
  await slowDown(4);
  const play = async () => {
    await press(page, "Preview");
    await pause(3_000);
    await press(page, "Pause");
  };
  const measurements: Measurement[] = [];
  for (const [name, move] of Object.entries({ played: play, scrubbed: scrub, pinched: pinch })) {
    const frames = countFrames(page, 3);
    await move(touch);
    const value = await frames;
    const title = `Frame rate while a choreography of 100 clips is ${name}, CPU slowed 4 times`;
    measurements.push({ name: title, value, limit: 55, isAtLeast: true, unit: "fps" });
  }
  await close();
  return measurements;
}

async function scrub(touch: Touch) {
  await touch("touchStart", finger(1, 1_200, 620));
  await moveFor(3_000, (at) => touch("touchMove", finger(1, 900 + 300 * Math.cos(at / 500), 620)));
  await touch("touchEnd");
}
async function pinch(touch: Touch) {
  const fingers = (apart: number) => [finger(1, 900 - apart, 700), finger(2, 900 + apart, 700)];
  await touch("touchStart", ...fingers(160));
  await moveFor(3_000, (at) => touch("touchMove", ...fingers(110 + 50 * Math.cos(at / 400))));
  await touch("touchEnd");
}

/** Compares picture and sound ten times a second, for a minute with twenty starts and seeks. */
async function measureSoundDelays(open: OpenApp): Promise<Measurement> {
  const { page, close } = await open("/home");
  await watchPlayers(page);
  await page.goto(new URL(editorRoute("Summer-Party"), page.url()).href);
  await untilWorkLoaded(page);
  const touch = await touchScreen(page);
  const readings: number[] = [];
  for (let i = 0; i < 20; i++) {
    await press(page, "Preview");
    const start = performance.now();
    while (performance.now() - start < 2_800) {
      const { files, ahead } = await measureSync(page);
      if (files.length === 2 && performance.now() - start > 300) readings.push(ahead * 1_000);
      await pause(100);
    }
    await press(page, "Pause");
    // The track is moved forwards and backwards in turn.
    const [from, to] = i % 2 ? [700, 1_150 + i] : [1_200, 900 + i];
    await touch("touchStart", finger(1, from, 620));
    for (let x = from; Math.abs(x - to) > 20; x += Math.sign(to - from) * 20)
      await touch("touchMove", finger(1, x, 620));
    // The finger rests first, so that the track does not continue to glide.
    await pause(150);
    await touch("touchMove", finger(1, to, 620));
    await touch("touchEnd");
    await pause(200);
  }
  await close();
  const isOff = (ahead: number) => ahead > 45 || ahead < -125;
  if (readings.length < 300) throw new Error(`Only ${readings.length} readings`);
  return {
    name: "Share of readings with the sound over 45 ms early or 125 ms late",
    value: (100 * readings.filter(isOff).length) / readings.length,
    limit: 5,
    unit: "%",
  };
}

/** How long the picture freezes between two clips if the cloud takes 300 ms to send each file. */
async function measureFreezes(open: OpenApp): Promise<Measurement> {
  const { page, cloud, close } = await open("/home");
  await watchPlayers(page);
  storeLongWork(cloud);
  await page.goto(new URL(editorRoute("Long"), page.url()).href);
  await untilWorkLoaded(page);
  cloud.content.manner.delayMs = 300;
  await press(page, "Preview");
  const freezes = await page.evaluate(async () => {
    const { players } = window as unknown as { players: HTMLMediaElement[] };
    const videos = () => players.filter((player) => player.muted && player.isConnected);
    const freezes: number[] = [];
    /** The picture that is on the screen: the address of its file, and the position in seconds. */
    let shown = "";
    let shownFile = "";
    let movedAt = performance.now();
    const start = performance.now();
    while (performance.now() - start < 62_000) {
      await new Promise(requestAnimationFrame);
      const video = videos().find((player) => !player.paused);
      const picture = video ? `${video.currentSrc} ${video.currentTime}` : shown;
      if (picture === shown) continue;
      const file = picture.split(" ")[0]!;
      if (shownFile && file !== shownFile) freezes.push(performance.now() - movedAt);
      shownFile = file;
      shown = picture;
      movedAt = performance.now();
    }
    return freezes;
  });
  await close();
  if (freezes.length < 15) throw new Error(`Only ${freezes.length} changes of clip`);
  return {
    name: "Time for which the picture freezes between two clips, 95 %",
    value: percentile(freezes, 0.95),
    limit: 100,
    unit: "ms",
  };
}

/** Opens, plays and leaves a stored work twenty times, and counts the timers and players that this leaves behind. */
async function measureLeftovers(open: OpenApp): Promise<Measurement[]> {
  const { page, close } = await open("/home");
  await watchPlayers(page);
  await watchTimers(page);
  await page.goto(new URL("/(creation)", page.url()).href);
  const card = page.getByText("Summer-Party", { exact: true }).first();
  const leftovers = async () => {
    await card.waitFor();
    await pause(4_000);
    return { timers: await countTimers(page), players: (await playersNow(page)).length };
  };
  const before = await leftovers();
  for (let i = 0; i < 20; i++) {
    await card.click();
    await untilWorkLoaded(page);
    await press(page, "Preview");
    await page.getByText("00:01", { exact: true }).waitFor();
    await page.getByRole("button", { name: "Dance Builder", exact: true }).last().click();
    await card.waitFor();
  }
  const after = await leftovers();
  await close();
  return [
    { name: "Timers that still run after 20 choreographies", value: after.timers - before.timers, limit: 0, unit: "" },
    {
      name: "Media players that stay after 20 choreographies",
      value: after.players - before.players,
      limit: 0,
      unit: "",
    },
  ];
}
