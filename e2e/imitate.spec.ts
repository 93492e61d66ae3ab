import { expect, type Page } from "@playwright/test";

import { press, toast } from "./steps";
import { test } from "./test";

async function upload(page: Page, file: string, name: string) {
  const choosing = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: /^Upload Video/ }).click();
  await (await choosing).setFiles(file);
  await page.getByRole("textbox").fill(name);
  await press(page, "Confirm");
}

test("a video becomes a motion that is watched, tried, exported and found in the console", async ({
  page,
  robot,
  cloud,
}) => {
  Object.assign(cloud.mimora.pace, { waitMs: 2_000, generateMs: 7_000 });
  robot.change({ tempo: 8 });
  await page.goto("/(creation)/imitate");
  await page.getByRole("checkbox", { name: "Don't remind again" }).click();
  await page.getByRole("button", { name: "Close" }).last().click();

  await upload(page, "simulator/media/videos/wave.mp4", "Hello");
  const task = page.getByRole("button", { name: "Hello", exact: true });
  await expect(task).toHaveAttribute("aria-selected", "true");
  await expect(task).toBeInViewport({ ratio: 1 });
  await expect(page.getByText("You are currently in position 1")).toBeVisible();
  await expect(page.getByRole("progressbar")).toBeVisible();
  await expect(page.getByRole("button", { name: /^Upload Video/ })).toBeDisabled();
  await expect(page.getByRole("progressbar")).toBeHidden();

  await press(page, "Preview");
  await expect(page.getByText("0:01", { exact: true })).toBeVisible();
  await press(page, "Try on Robot");
  await press(page, "OK");
  await toast(page, "Try on Robot started");
  await toast(page, "Try on Robot finished");
  await press(page, "Export");
  await page.getByRole("textbox").fill("谢幕");
  await press(page, "Export");
  await press(page, "Overwrite");
  await toast(page, "Exported successfully");

  await page.goto("/(console)?source=video_imitation&id=谢幕");
  await expect(page.getByRole("button", { name: "谢幕", exact: true })).toHaveAttribute("aria-selected", "true");
  // The notice is not shown again.
  await page.goto("/(creation)/imitate");
  await expect(task).toBeVisible();
  await expect(page.getByRole("checkbox")).toHaveCount(0);
  await press(page, "TooDark");
  await expect(page.getByText("Generation Failed")).toHaveCount(2);
  await press(page, "Delete");
  await press(page, "Delete");
  await toast(page, "Deleted successfully");
  await expect(task).toHaveAttribute("aria-selected", "true");
  expect([...cloud.mimora.tasks].map(({ name }) => name)).not.toContain("TooDark");
});
