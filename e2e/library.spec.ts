import { expect, type Page } from "@playwright/test";

import type { Cloud } from "../simulator/cloud/cloud";
import { inStep, playersNow, watchPlayers } from "./players";
import { press } from "./steps";
import { test } from "./test";
import { touchScreen } from "./touchScreen";

test.beforeEach(({ page }) => watchPlayers(page));

const row = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

/** The number of requests whose path ends with `ending`. */
const countOf = ({ received }: Cloud, ending: string) => received.filter(({ path }) => path.endsWith(ending)).length;

/** Drags from one part of the video to another, both between 0 and 1. */
async function dragSeekBar(page: Page, from: number, to: number) {
  const { x, y, width, height } = (await page.getByRole("slider").first().boundingBox())!;
  const middle = y + height / 2;
  await page.mouse.move(x + from * width, middle);
  await page.mouse.down();
  await page.mouse.move(x + to * width, middle, { steps: 10 });
  await page.mouse.up();
}

test("a work with three clips plays in sync with its music, also after a seek", async ({ page }) => {
  await page.goto("/(console)?source=choreography&id=Summer-Party");
  await expect(row(page, "Summer-Party")).toHaveAttribute("aria-selected", "true");
  await press(page, "Preview");
  await inStep(page, ["disco_fever.mp4", "bright_morning.mp3"]);

  await dragSeekBar(page, 0.1, 0.7);
  await inStep(page, ["HelloAll.mp4", "night_drive.mp3"]);
  await dragSeekBar(page, 0.7, 0.2);
  await inStep(page, ["disco_fever.mp4", "bright_morning.mp3"]);

  await dragSeekBar(page, 0.2, 0.95);
  await inStep(page, ["bow.mp4", "night_drive.mp3"]);
  await expect(button(page, "Preview")).toBeVisible();
  await expect(page.getByText("0:00")).toBeVisible();
  expect((await playersNow(page)).filter(({ isPlaying }) => isPlaying)).toEqual([]);
});

test("a cancelled touch does not seek", async ({ page }) => {
  await page.goto("/(console)?source=choreography&id=Summer-Party");
  await expect(row(page, "Summer-Party")).toBeVisible();
  const { x, y, width } = (await page.getByRole("slider").first().boundingBox())!;
  const touch = await touchScreen(page);
  await touch("touchStart", { x: x + 0.9 * width, y: y + 12, id: 1 });
  await touch("touchCancel");
  await touch("touchStart", { x: x + 0.25 * width, y: y + 12, id: 1 });
  await expect(page.getByText("0:06")).toBeVisible();
  await touch("touchCancel");
  await touch("touchStart", { x: x + 0.75 * width, y: y + 12, id: 1 });
  await touch("touchEnd");
  await expect(page.getByText("0:18")).toBeVisible();
  // The time is shown before the players have their files.
  const files = async () => (await playersNow(page)).map(({ file }) => file);
  await expect.poll(files).toEqual(["HelloAll.mp4", "night_drive.mp3"]);
});

test("a preview pauses when another screen covers it, and keeps its position when the list is reloaded", async ({
  page,
  cloud,
}) => {
  await page.goto("/(console)?source=choreography&id=Summer-Party");
  await press(page, "Preview");
  await inStep(page, ["disco_fever.mp4", "bright_morning.mp3"]);
  await press(page, "Configuration");
  await expect.poll(async () => (await playersNow(page)).some(({ isPlaying }) => isPlaying)).toBe(false);
  const left = await playersNow(page);
  const loaded = countOf(cloud, "mimic-dance/list");

  // On the configuration screen, the back button is also called "Configuration".
  await press(page, "Configuration");
  await expect(row(page, "Summer-Party")).toBeVisible();
  await expect.poll(() => countOf(cloud, "mimic-dance/list")).toBe(loaded + 1);
  expect(await playersNow(page)).toEqual(left);
  await press(page, "Preview");
  await inStep(page, ["disco_fever.mp4", "bright_morning.mp3"]);
});

test("a list opens at the chosen work, also after it was reloaded", async ({ page }) => {
  await page.goto("/(console)?source=choreography&id=Warm-up-3");
  for (const moment of ["first", "after a look at another screen"]) {
    await expect(row(page, "Warm-up-3"), moment).toBeInViewport();
    await expect(row(page, "Warm-up-3")).toHaveAttribute("aria-selected", "true");
    await press(page, "Configuration");
    await expect(page.getByRole("tab", { name: "Knowledge Base" })).toBeVisible();
    await press(page, "Configuration");
  }
});

test("a video whose address has expired is played from a new address", async ({ page, cloud }) => {
  await page.goto("/(console)");
  await expect(row(page, "Disco Fever")).toHaveAttribute("aria-selected", "true");
  cloud.content.expireFiles();
  await row(page, "Tai Chi, 24 Forms").click();
  await press(page, "Preview");
  await expect(page.getByText("0:02")).toBeVisible();
});

test("a video whose address expires while it plays continues by itself", async ({ page, cloud }) => {
  await page.goto("/(console)");
  await expect(row(page, "Cheer Squad")).toBeVisible();
  cloud.content.manner.sentShare = 0.5;
  await row(page, "Cheer Squad").click();
  await press(page, "Preview");
  await expect(page.getByText("0:02")).toBeVisible();
  cloud.content.expireFiles();
  cloud.content.manner.sentShare = 1;
  await expect(page.getByText("0:05")).toBeVisible({ timeout: 12_000 });
});

test("a risky work runs only after the user has accepted the risk", async ({ page, robot }) => {
  await page.goto("/(console)");
  await row(page, "Street Groove").click();
  const accept = page.getByRole("checkbox");
  for (const ending of ["Cancel", "OK"]) {
    await press(page, "Try on Robot");
    await expect(page.getByText("[2 m]")).toBeVisible();
    await expect(accept).not.toBeChecked();
    await expect(button(page, "OK")).toBeDisabled();
    await accept.click();
    await press(page, ending);
  }
  await expect.poll(() => robot.received.filter(({ title }) => title === "request_dance").length).toBe(1);
});

test("a Pemko has one tab for the user's works, whatever the URL asks for, and performs them", async ({
  page,
  robot,
}) => {
  robot.change({ accid: "HU_W84_01_014" });
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await page.goto("/(console)?source=video_imitation&id=HelloAll");
  await expect(row(page, "Little Disco")).toBeVisible();
  await page.getByRole("tab", { name: "Mine" }).click();
  await expect(row(page, "Party-Starter")).toBeVisible();
  await expect(page.getByRole("tab")).toHaveText(["Official", "Mine", "Dance Builder", "Library"]);
  await press(page, "Try on Robot");
  await press(page, "OK");
  await expect.poll(() => robot.received.filter(({ title }) => title === "request_action_sync").length).toBe(1);
});
