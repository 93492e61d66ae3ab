import { expect, type Page } from "@playwright/test";

import { playersNow, watchPlayers } from "./players";
import { press, toast } from "./steps";
import { test } from "./test";
import { type Touch, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });
test.beforeEach(({ page }) => watchPlayers(page));

/** In milliseconds: the timeout for jobs that load files. */
const LONG = 60_000;

const clip = (page: Page, name: string) => page.locator(`#timeline [aria-label="${name}"]`);
const clock = (page: Page, time: string) => expect(page.getByText(time, { exact: true }).first()).toBeVisible();

/** Presses a row of the library until it can be dragged. The finger stays on the screen. */
async function hold(page: Page, touch: Touch, name: string) {
  const row = page.getByRole("button", { name, exact: true });
  // Waits until the list no longer moves.
  await row.click({ trial: true });
  const { x, y } = (await row.boundingBox())!;
  const finger = { id: 1, x: x + 40, y: y + 40 };
  await touch("touchStart", finger);
  await page.waitForTimeout(600);
  return finger;
}
/**
 * Closes the library with a second finger while the first one drags a work. The dragged work must disappear with its
 * row.
 */
async function foldUnderFinger(page: Page, touch: Touch, name: string) {
  const finger = await hold(page, touch, name);
  const label = page.getByText(name, { exact: true });
  await expect(label).toHaveCount(2);
  const thumb = { id: 2, x: 531, y: 448 };
  await touch("touchStart", finger, thumb);
  await touch("touchEnd", thumb);
  await expect(label).toHaveCount(0);
  await touch("touchEnd");
  await press(page, "Material library");
}
/** Drags a work to the timeline. The first movement is upwards, like that of a scroll. */
async function carry(page: Page, touch: Touch, name: string) {
  const finger = await hold(page, touch, name);
  for (let step = 1; step <= 4; step++) await touch("touchMove", { ...finger, y: finger.y - 8 * step });
  for (const x of [500, 700, 800]) await touch("touchMove", { ...finger, x, y: 650 });
  await expect(page.getByText("Release to drop on the timeline")).toBeVisible();
  await touch("touchEnd");
}
async function drag(touch: Touch, from: number, to: number, y: number) {
  await touch("touchStart", { id: 1, x: from, y });
  for (let i = 1; i <= 10; i++) await touch("touchMove", { id: 1, x: from + ((to - from) * i) / 10, y });
  await touch("touchEnd");
}

test("a choreography is made, cut, played, tried, exported, opened again and performed from the library", async ({
  page,
  robot,
}) => {
  const touch = await touchScreen(page);
  await page.goto("/(creation)/choreograph");
  await foldUnderFinger(page, touch, "Disco Fever");
  await press(page, "Add Cheer Squad");
  await expect(clip(page, "Cheer Squad")).toBeAttached();
  await carry(page, touch, "Disco Fever");
  await expect(clip(page, "Disco Fever")).toBeAttached();
  await clock(page, "00:24");

  await page.getByRole("tab", { name: "My Audio" }).click();
  await page.getByRole("button", { name: /^Import/ }).click();
  await page.getByRole("checkbox", { name: "Summer Lights.mp3" }).click();
  await page.getByRole("checkbox", { name: "Paper Planes.mp3" }).click();
  await press(page, "Import selected");
  await toast(page, "Imported successfully", LONG);
  await press(page, "Add Paper Planes.mp3");
  await expect(clip(page, "Paper Planes")).toBeAttached();
  await press(page, "Delete Paper Planes.mp3");
  await press(page, "Delete");
  await expect(clip(page, "Paper Planes")).toHaveCount(0);
  await press(page, "Add Summer Lights.mp3");
  const song = clip(page, "Summer Lights");
  await expect(song).toBeAttached();

  // Moves the song by about five seconds, and cuts it under the playhead.
  await drag(touch, 1_200, 1_200 - 5.5 * 28, 740);
  await expect(page.getByText(/^00:0[4-9]$/).first()).toBeVisible();
  await page.touchscreen.tap(930, 668);
  await expect(song).toHaveAttribute("aria-selected", "true");
  await press(page, "Cut");
  await expect(song).toHaveCount(2);

  await press(page, "Preview");
  await expect.poll(async () => (await playersNow(page)).filter(({ isPlaying }) => isPlaying).length).toBe(2);
  // The timeline also continues to play after the library was closed.
  await press(page, "Material library");
  const place = async () => (await song.first().boundingBox())!.x;
  const before = await place();
  await expect.poll(place).toBeLessThan(before - 15);
  await press(page, "Material library");
  await press(page, "Pause");

  robot.change({ tempo: 10 });
  await press(page, "Try on Robot");
  await expect(page.getByRole("button", { name: "Confirm" })).not.toHaveCSS("pointer-events", "none");
  await press(page, "Confirm");
  await toast(page, "Robot finished the Try on Robot", LONG);

  await press(page, "Export");
  await page.getByRole("textbox").fill("Evening-Show");
  await page.getByRole("button", { name: "Export", exact: true }).last().click();
  await toast(page, "Exported and uploaded successfully", LONG);
  await expect(page).toHaveURL(/tab=dance/);

  await page.goto("/(creation)/choreograph?danceName=Evening-Show");
  await toast(page, "Work loaded onto the timeline", LONG);
  await expect(song).toBeAttached();
  // Each half of the song was stored as a file of its own.
  await expect(clip(page, "Summer Lights__2")).toBeAttached();
  await press(page, "Export");
  await toast(page, "Exported and uploaded successfully", LONG);

  await page.goto("/(console)?source=choreography&id=Evening-Show");
  await expect(page.getByRole("button", { name: "Evening-Show", exact: true })).toHaveAttribute(
    "aria-selected",
    "true",
  );
  robot.received.length = 0;
  await press(page, "Try on Robot");
  await expect(page.getByRole("button", { name: "OK", exact: true })).not.toHaveCSS("pointer-events", "none");
  await press(page, "OK");
  await expect
    .poll(() => robot.received.find(({ title }) => title === "request_action_sync")?.data.name)
    .toMatch(/disco_fever|cheer_squad/);
});

test("the editor works without a robot, and the back key does not discard changes", async ({ page, robot }) => {
  await page.goto("/(creation)/choreograph?danceName=Summer-Party");
  await toast(page, "Work loaded onto the timeline", LONG);
  await page.getByRole("tab", { name: "Mine" }).click();
  await press(page, "Lilys-Birthday");
  await expect.poll(async () => (await playersNow(page)).some(({ isPlaying }) => isPlaying)).toBe(true);
  await press(page, "Close");
  await press(page, "Add Lilys-Birthday");
  await expect(clip(page, "Cheer Squad")).toBeAttached();
  robot.leave();
  await page.touchscreen.tap(930, 744);
  await press(page, "Delete");
  await expect(clip(page, "Cheer Squad")).toHaveCount(0);
  await press(page, "Try on Robot");
  await expect(page.getByText("No connected robot detected.")).toBeVisible();
  await press(page, "Cancel");
  await page.keyboard.press("Escape");
  await expect(page.getByText("Discard edits?")).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(page.getByText("Discard edits?")).toBeHidden();
  await expect(clip(page, "Disco Fever")).toBeAttached();
});

test("if the songs for a trial can't be cut, the user sees that, and the screen is not blocked", async ({
  page,
  context,
}) => {
  await context.route("**/ffmpeg-core.wasm", (route) => route.abort());
  await page.goto("/(creation)/choreograph?danceName=Summer-Party");
  await toast(page, "Work loaded onto the timeline");
  await press(page, "Try on Robot");
  await press(page, "Confirm");
  await expect(page.getByText("audio clip failed")).toBeVisible();
});
