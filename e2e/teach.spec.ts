import { expect, type Page } from "@playwright/test";

import { slideTrack } from "./scenes/teach";
import { press, toast } from "./steps";
import { test } from "./test";
import { slideKnob, stopSlider, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

const trajectory = "/imptdata/teaching_playback/temp_teach.csv";

async function teach(page: Page) {
  await page.goto("/(creation)");
  await press(page, "Motion Teaching");
  await press(page, "Start Teaching");
  await toast(page, "Teaching started");
  await expect(page.getByText("00:01", { exact: true })).toHaveCount(2);
  await press(page, "Record");
  await toast(page, "Frame saved");
}
async function finish(page: Page) {
  await press(page, "Finish");
  await press(page, "Confirm");
  await toast(page, "Teaching recording completed");
}

test("a motion is taught by hand, tried and exported", async ({ page, robot, cloud }) => {
  robot.change({ tempo: 10 });
  await teach(page);
  // The track has moved on by itself. When it is moved by hand, it stops only at whole seconds.
  await expect(page.getByText("00:02", { exact: true })).toHaveCount(3);
  await slideTrack(page, 2.3);
  await expect(page.getByText("00:04", { exact: true })).toHaveCount(3);
  await press(page, "Record");
  await expect(page.getByText("00:05", { exact: true })).toHaveCount(2);
  await slideTrack(page, -2);
  await press(page, "Record");
  await toast(page, "This area has already been recorded");
  await finish(page);
  const times = String(robot.files.files.get(trajectory)).match(/^\d+\.\d+/gm);
  expect(times).toEqual(["0.00", "1.00", "4.00", "6.00"]);

  await press(page, "Try on Robot");
  await press(page, "Confirm");
  await toast(page, "Try on Robot completed");
  await press(page, "Export");
  await page.getByRole("textbox").fill("Salute");
  await page.getByRole("button", { name: "Export", exact: true }).last().click();
  await toast(page, "Exported successfully");
  await expect(page.getByRole("button", { name: "Actions Salute" })).toBeVisible();
  await expect.poll(() => robot.state.robot_status).toBe("Walk");
  expect([...cloud.content.works].find(({ name }) => name === "Salute")?.duration).toBe(6);
});

test("if the link is lost while a pose is recorded, the user can record it again; leaving needs a confirmation, and the stop slider still works", async ({
  page,
  robot,
}) => {
  await teach(page);
  // The track moves on by itself.
  await page.waitForTimeout(500);
  robot.answer("request_record_keyframe", undefined);
  await press(page, "Record");
  await expect.poll(() => robot.received.filter(({ title }) => title === "request_record_keyframe").length).toBe(2);
  robot.recover("request_record_keyframe");
  robot.drop();
  await toast(page, "Failed");
  await press(page, "Record");
  await toast(page, "Frame saved");
  // The Escape key does the same as the tablet's back button.
  await page.keyboard.press("Escape");
  await press(page, "Keep Editing");
  await press(page, "Motion Teaching");
  await expect(page.getByText("Discard your changes?")).toBeVisible();
  await slideKnob(await touchScreen(page), stopSlider(page), 200);
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
});

test("during a trial, the stop slider stays where it is, also if the link is lost and comes back", async ({
  page,
  robot,
}) => {
  await teach(page);
  await finish(page);
  const place = () => stopSlider(page).boundingBox();
  const before = await place();
  await press(page, "Try on Robot");
  await press(page, "Confirm");
  await expect(page.getByText("Running on Robot")).toBeVisible();
  expect(await place()).toEqual(before);
  robot.leave();
  await expect(page.getByText("Robot Connection Lost")).toBeVisible();
  expect(await place()).toEqual(before);
  robot.comeBack();
  await expect(page.getByText("Robot Connection Lost")).toBeHidden();
  expect(await place()).toEqual(before);
});
