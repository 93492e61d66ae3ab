import { Readable } from "node:stream";

import { expect, type Page } from "@playwright/test";

import type { Call, Reply } from "../simulator/service";
import { playersNow, watchPlayers } from "./players";
import { press } from "./steps";
import { test } from "./test";
import { touchScreen } from "./touchScreen";

test.use({ hasTouch: true });
test.beforeEach(({ page }) => watchPlayers(page));

const FILES = "GET /content/files/:key/:name";
const video = "From the box to the first step";
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const cover = (page: Page, name: string) => page.locator(`[style*="cover-${name}.webp"]`);
const loading = (page: Page) => page.getByText("Loading", { exact: true });

/** A position on the progress bar of the video. `part` is between 0 and 1. */
async function onBar(page: Page, part: number) {
  const { x, y, width, height } = (await page.getByRole("slider", { name: "Progress bar" }).boundingBox())!;
  return { x: x + part * width, y: y + height / 2, id: 1 };
}
const plays = (page: Page, from: number, to: number) =>
  expect(async () => {
    const [player] = await playersNow(page);
    expect(player?.isPlaying).toBe(true);
    expect(player!.at).toBeGreaterThan(from);
    expect(player!.at).toBeLessThan(to);
  }).toPass();

test("the user searches for a tutorial, watches it and seeks to another part", async ({ page }) => {
  await page.goto("/(device)");
  await press(page, "Tutorials");
  await page.getByRole("tab", { name: "Pemko" }).click();
  await expect(button(page, "Pemko says hello")).toBeVisible();
  await expect(cover(page, "pemko")).toBeVisible();
  await page.getByRole("tab", { name: "Zefra" }).click();
  // Both product lines have a tutorial with this name.
  await expect(cover(page, "first-start")).toBeVisible();
  await page.mouse.move(600, 500);
  await page.mouse.wheel(0, 5_000);
  await expect(button(page, video)).not.toBeInViewport();
  await page.getByRole("textbox", { name: "Search" }).fill("clean");
  await expect(button(page, "Clean the neck")).toBeInViewport();
  await page.getByRole("textbox", { name: "Search" }).fill("");
  await page.getByRole("tab", { name: "First Use" }).click();
  await expect(button(page, "Pairing the gamepad")).toBeHidden();
  await page.getByRole("textbox", { name: "Search" }).fill("STEP");
  await expect(page.getByText("Found 1 results")).toBeVisible();
  await press(page, video);

  await plays(page, 0.5, 10);
  const touch = await touchScreen(page);
  await touch("touchStart", await onBar(page, 0.1));
  await touch("touchMove", await onBar(page, 0.5));
  await expect(page.getByText("0:20")).toBeVisible();
  await touch("touchEnd");
  await plays(page, 20, 28);
  await expect(loading(page)).toBeHidden();

  await touch("touchStart", await onBar(page, 0.9));
  await touch("touchCancel");
  await plays(page, 20, 32);

  await press(page, "Back");
  await expect(page.getByText("Found 1 results")).toBeVisible();
  expect(await playersNow(page)).toEqual([]);
});

test("the home screen opens the tutorials for the connected robot's product line", async ({ page, robot }) => {
  robot.change({ accid: "HU_W84_01_014" });
  await page.goto("/home");
  await press(page, "Tutorials");
  await expect(button(page, "Pemko says hello")).toBeVisible();
  await expect(button(page, video)).toBeHidden();
});

test("tutorials without a name are separate entries; one with special characters in its name can be opened, and left while it loads", async ({
  page,
  cloud,
}) => {
  const odd = "100% a%20b/c?";
  const items = ["", "", odd].map((tutorial_name, i) => ({
    tutorial_name,
    display_name: `Zefra ${["One", "Two", "Three"][i]}`,
  }));
  cloud.answer("GET /content/api/v1/tutorial/list", { body: { data: { items } } });
  await page.goto("/(course)");
  await expect(page.getByText(/^Zefra (One|Two)$/)).toHaveCount(2);
  await page.getByRole("textbox", { name: "Search" }).fill("two");
  await expect(page.getByText("Found 1 results")).toBeVisible();
  await expect(button(page, "Zefra One")).toBeHidden();
  cloud.answer("GET /content/api/v1/tutorial/info", undefined);
  await page.getByRole("textbox", { name: "Search" }).fill("three");
  await press(page, "Zefra Three");
  await expect.poll(() => cloud.received.at(-1)!.query.get("tutorial_name")).toBe(odd);
  await button(page, "Back").click({ timeout: 5_000 });
  await expect(page.getByText("Found 1 results")).toBeVisible();
});

test("a title that is too long ends in dots", async ({ page, cloud }) => {
  const detail = { display_name: "A very long title ".repeat(20), description: "About" };
  cloud.answer("GET /content/api/v1/tutorial/info", { body: { data: { detail } } });
  await page.goto("/long?robotType=HU_Q73_01");
  const title = page.getByText("A very long title").first();
  await expect(title).toHaveCSS("text-align", "center");
  expect((await title.boundingBox())!.height).toBeLessThan(40);
});

test("the user swipes through an article's pictures, also in full screen", async ({ page }) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Tutorials");
  await expect(page.getByRole("tab", { name: "Pemko" })).toBeHidden();
  await press(page, "A safe place for your robot");
  await expect(page.getByText("Keep 1.5 m clear all round.")).toBeVisible();
  const touch = await touchScreen(page);
  async function swipe(from: number, to: number) {
    await touch("touchStart", { x: from, y: 400, id: 1 });
    for (let i = 1; i <= 10; i++) await touch("touchMove", { x: from + ((to - from) * i) / 10, y: 400, id: 1 });
    await touch("touchEnd");
  }
  await swipe(700, 200);
  await expect(page.getByText("2/4")).toBeVisible();
  await page.touchscreen.tap(389, 400);
  const close = button(page, "Close preview");
  await expect(close).not.toHaveCSS("pointer-events", "none");
  await expect(page.getByText("2/4")).toHaveCount(2);
  await swipe(1_000, 200);
  await expect(page.getByText("3/4")).toBeVisible();
  await close.click();
  await expect(close).toBeHidden();
  await expect(page.getByText("2/4")).toBeVisible();
  await press(page, "Back");
  await expect(button(page, "Pairing the gamepad")).toBeVisible();
});

test("a video shows that it is loading, and then continues", async ({ page, cloud }) => {
  const { manner } = cloud.content;
  await page.goto("/(course)");
  manner.bytesPerSecond = 100_000;
  await press(page, video);
  await plays(page, 0.2, 8);
  manner.sentShare = 0;
  await expect(loading(page)).toBeVisible();
  Object.assign(manner, { bytesPerSecond: Infinity, sentShare: 1 });
  await expect(loading(page)).toBeHidden();
});

/**
 * The start of a video with 16 MB of padding. To load the video, a browser has to request the part behind the padding.
 */
const padded = Buffer.alloc(65_536);
padded.write("\0\0\0\x10ftypisom\0\0\0\0\x01\0\0\0free", "latin1");
function refuseTheRest({ headers }: Call): Reply {
  // Browsers request the same part again and again if the error page is HTML, like that of most servers.
  if (headers.range !== "bytes=0-")
    return { status: 403, headers: { "Content-Type": "text/html" }, body: "<!doctype html>" };
  const body = new Readable({ read() {} });
  body.push(padded);
  return { status: 206, headers: { "Content-Type": "video/mp4", "Content-Range": "bytes 0-19999999/20000000" }, body };
}

for (const [part, answer] of [
  ["", () => ({ status: 403 })],
  ["the rest of ", refuseTheRest],
] as const) {
  test(`if the server refuses ${part}a video, the next press plays it`, async ({ page, cloud }) => {
    await page.goto("/(course)");
    cloud.answer(FILES, answer);
    await press(page, "Your first dance in five minutes");
    // After the refusal, the app tries a new address by itself. A press at that moment would pause the video.
    const tries = () => cloud.received.filter(({ headers }) => headers.range === "bytes=0-");
    await expect.poll(() => tries().length).toBe(2);
    const play = button(page, "Play");
    await expect(play).toBeVisible();
    await expect(loading(page)).toBeHidden();
    cloud.recover(FILES);
    await play.click();
    await plays(page, 0.5, 10);
  });
}

test("if a refused video gets no new address, its player stays, and the next press plays it", async ({
  page,
  cloud,
}) => {
  const INFO = "GET /content/api/v1/tutorial/info";
  await page.goto("/(course)");
  cloud.answer(FILES, ({ headers }) => {
    // Only videos are requested in parts.
    if (headers.range) cloud.answer(INFO, { status: 500 });
    return { status: 403 };
  });
  await press(page, "Your first dance in five minutes");
  await expect(page.getByRole("status").getByText("Request failed (500)")).toBeVisible();
  for (const request of [FILES, INFO]) cloud.recover(request);
  await button(page, "Play").click();
  await plays(page, 0.5, 10);
});

test("a URL with a tutorial's name opens that tutorial, and an unknown name is reported", async ({ page }) => {
  const errors: Error[] = [];
  page.on("pageerror", (error) => errors.push(error));
  const picture = page.waitForResponse(/feet.*webp/);
  await page.goto("/feet");
  await expect(page.getByText("Monthly check: feet and ankles").first()).toBeVisible();
  await (await picture).finished();
  expect(errors).toEqual([]);
  await page.goto("/nothing");
  await expect(page.getByText("Failed to load or no content")).toBeVisible();
  await page.goto("/list");
  await expect(page.getByText(/^Notification \d$/)).toHaveText(["Notification 1", "Notification 2", "Notification 3"]);
});
