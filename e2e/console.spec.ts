import { expect, type Page } from "@playwright/test";

import { press, toast } from "./steps";
import { test } from "./test";
import { exitSlider, slideKnob, stopSlider, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

const batteryIs = (page: Page, percent: string) =>
  expect(page.getByRole("button", { name: "Robot Status" })).toHaveText(percent);
const isCovered = (page: Page) => expect(page.getByText("Running on Robot")).toBeVisible();
const isUncovered = (page: Page) => expect(page.getByText("Running on Robot")).toBeHidden();

async function openLibrary(page: Page) {
  await page.goto("/home");
  await batteryIs(page, "86%");
  await press(page, /Control Center/);
  await expect(page.getByText("Disco Fever")).toBeVisible();
}
/** Starts a trial, and confirms that the robot may move. */
async function run(page: Page) {
  await press(page, "Try on Robot");
  await expect(page.getByText("Send to the robot?")).toBeVisible();
  await press(page, "OK");
}

test("a dance from the library runs to its end, but does not start if the battery is low", async ({ page, robot }) => {
  robot.change({ tempo: 5 });
  await openLibrary(page);
  robot.change({ battery: "29" });
  await batteryIs(page, "29%");
  await press(page, "Try on Robot");
  await expect(page.getByText("Low Battery")).toBeVisible();
  await press(page, "OK");

  robot.change({ battery: "30" });
  await batteryIs(page, "30%");
  await press(page, "Try on Robot");
  await expect(page.getByText("Send to the robot?")).toBeVisible();
  robot.change({ robot_status: "Teaching" });
  await press(page, "OK");
  await expect(page.getByText(/Somebody may be holding its arms/)).toBeVisible();
  await press(page, "Cancel");
  robot.change({ robot_status: "Walk" });
  await run(page);
  await isCovered(page);
  await toast(page, "Dance completed successfully");
  await isUncovered(page);
  const dances = robot.received.filter(({ title }) => title === "request_dance");
  expect(dances.map(({ data }) => data.name)).toEqual(["disco_fever"]);
});

test("a work of the user's is copied to the robot with its song, and performed", async ({ page, robot }) => {
  robot.change({ tempo: 5 });
  await openLibrary(page);
  await page.getByRole("tab", { name: "Mine" }).click();
  await page.getByText("Lilys-Birthday").click();
  await run(page);
  await isCovered(page);
  await toast(page, "Dance completed successfully");
  expect([...robot.files.files.keys()]).toEqual(["/imptdata/speech_playback/bright_morning_0s-8s.mp3"]);
});

test("the robot performs the chosen work of each tab", async ({ page, robot }) => {
  robot.change({ tempo: 10 });
  await openLibrary(page);
  const works = [
    ["Actions", "Take a Bow", "request_action_sync", "bow"],
    ["Video to Motion", "HelloAll", "request_enter_videomimic"],
    ["Motion Teaching", "PourTea", "request_playback_trajectory", "temp_teach.csv"],
  ] as const;
  for (const [tab, work, order, ...data] of works) {
    if (tab === "Video to Motion") await page.getByRole("tab", { name: "Mine" }).click();
    await page.getByRole("tab", { name: tab }).click();
    await press(page, work);
    robot.received.length = 0;
    await run(page);
    await isCovered(page);
    await isUncovered(page);
    const orders = robot.received.filter(({ title }) => title === order);
    expect(orders.map(({ data }) => Object.values(data)[0])).toEqual(data.length ? data : [undefined]);
  }
  // A taught motion has no video.
  await expect(page.getByRole("button", { name: "Preview", exact: true })).toBeDisabled();
});

test("after an exit the robot walks again; after a stop it stays limp", async ({ page, robot }) => {
  const touch = await touchScreen(page);
  const performs = () => expect.poll(() => robot.state.controller_sequence_state).toBe("running");
  await openLibrary(page);
  await run(page);
  await performs();
  await slideKnob(touch, exitSlider(page), 280);
  await toast(page, "Interrupted and exited successfully");
  await isUncovered(page);
  await expect.poll(() => robot.state.robot_status).toBe("Walk");

  await run(page);
  await performs();
  await slideKnob(touch, stopSlider(page), 200);
  await expect(page.getByText("Robot E-Stopped")).toBeVisible();
  await isUncovered(page);
  await page.waitForTimeout(1_000);
  expect(robot.state.robot_status).toBe("Damped");
});

test("if the user leaves, or stops the robot, before it dances, it does not dance afterwards", async ({
  page,
  robot,
}) => {
  const touch = await touchScreen(page);
  const idle = { result: "success", action_library_state: "idle" };
  robot.answer("request_get_action_library_status", idle, { delayMs: 3_000 });
  await openLibrary(page);
  await page.getByRole("tab", { name: "Mine" }).click();
  await page.getByText("Lilys-Birthday").click();
  await run(page);
  await expect(page.getByRole("button", { name: "Running..." })).toBeVisible();
  await page.getByRole("button", { name: "Home" }).click();
  await page.waitForTimeout(4_000);

  await press(page, /Control Center/);
  await press(page, "Try on Robot");
  await expect(page.getByText("Send to the robot?")).toBeVisible();
  await slideKnob(touch, stopSlider(page), 200);
  await expect(page.getByText("Robot E-Stopped")).toBeVisible();
  await expect(page.getByText("Send to the robot?")).toBeHidden();
  const orders = robot.received.map(({ title }) => title).filter((title) => /dance$|action_sync|engine/.test(title));
  expect(orders).toEqual([]);
});
