import type { Page } from "@playwright/test";

import { pause } from "../simulator/pause";
import type { Measurement, OpenApp, OpenedApp } from "./measurement";

/** Speech has 16,000 samples per second, of two bytes each. */
const BYTES_PER_SECOND = 2 * 16_000;
/** The size of the header of a WAV file. */
const HEADER_BYTES = 44;

/**
 * Whether the robot uses its own microphone again each time the talk button is released, and how late speech arrives
 * while the button is held.
 */
export async function measureTalk(open: OpenApp): Promise<Measurement[]> {
  const app = await open();
  await app.page.addInitScript(keepTracks);
  await app.page.reload();
  await app.page.getByRole("button", { name: "Voice Conversation Shortcut" }).click();
  await pause(1_000);
  const measurements = [await measureHolds(app), ...(await measureLongHold(app))];
  await app.close();
  return measurements;
}

type Recorded = { track: MediaStreamTrack; since: number };
/** This function runs in the page, and remembers every microphone track that was recorded. */
function keepTracks() {
  const recorded: Recorded[] = [];
  const getUserMedia = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
  navigator.mediaDevices.getUserMedia = async (wish) => {
    const stream = await getUserMedia(wish);
    recorded.push(...stream.getTracks().map((track) => ({ track, since: Date.now() })));
    return stream;
  };
  Object.assign(window, { recorded });
}
const isRecording = (page: Page) => page.evaluate<boolean>(`recorded.some(({ track }) => track.readyState === "live")`);
const recordingSince = (page: Page) => page.evaluate<number>("recorded.at(-1).since");

async function press(page: Page) {
  const { x, y } = (await page.getByRole("button", { name: "Hold to talk" }).boundingBox())!;
  await page.mouse.move(x + 50, y + 50);
  await page.mouse.down();
}
/** Waits until the app sends no more requests to the robot's panel. */
async function settle({ robot }: OpenedApp) {
  for (let calls = -1; calls !== robot.panel.received.length; await pause(1_500)) calls = robot.panel.received.length;
}

async function measureHolds(app: OpenedApp): Promise<Measurement> {
  const { page, robot } = app;
  let call = 0;
  // Each answer takes a different time.
  const changing = setInterval(() => robot.panel.delay(50 + ((call++ * 137) % 451)), 20);
  let left = 0;
  for (let hold = 0; hold < 20; hold++) {
    await press(page);
    await pause(hold * 50);
    await page.mouse.up();
    await settle(app);
    if (!robot.panel.microphone.isOn || (await isRecording(page))) left++;
  }
  clearInterval(changing);
  return {
    name: "Short presses of the talk button, of 20, after which the robot's microphone is off or the app still records",
    value: left,
    limit: 0,
    unit: "",
  };
}

async function measureLongHold(app: OpenedApp): Promise<Measurement[]> {
  const { page, robot } = app;
  robot.panel.delay(250);
  const earlier = robot.panel.received.length;
  /** The length of the speech that has reached the robot, in seconds. */
  const arrived = () =>
    robot.panel.received
      .slice(earlier)
      .reduce((seconds, { body }) => seconds + ((body.audio_b64?.length ?? 0) * 3) / 4 / BYTES_PER_SECOND, 0);

  await press(page);
  await page.getByText("Release to end").waitFor();
  const since = await recordingSince(page);
  let behind = 0;
  while (Date.now() - since < 20_000) {
    behind = Math.max(behind, (Date.now() - since) / 1_000 - arrived());
    await pause(50);
  }
  await page.mouse.up();
  const held = (Date.now() - since) / 1_000;
  await settle(app);
  const heard = (robot.panel.recordings.at(-1)!.length - HEADER_BYTES) / BYTES_PER_SECOND;
  return [
    {
      name: "Largest delay of the speech that reaches the robot, over 20 s",
      value: behind * 1_000,
      limit: 1_000,
      unit: "ms",
    },
    {
      name: "Speech of these 20 s that did not reach the robot",
      value: (held - heard) * 1_000,
      limit: 500,
      unit: "ms",
    },
  ];
}
