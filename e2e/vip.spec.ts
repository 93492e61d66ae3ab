import { expect, type Page } from "@playwright/test";

import { press } from "./steps";
import { test } from "./test";

async function pick(page: Page, name: string) {
  const choosing = page.waitForEvent("filechooser");
  await press(page, "Upload Avatar");
  await (
    await choosing
  ).setFiles({
    name,
    mimeType: `image/${name.split(".")[1]}`,
    buffer: Buffer.from("A face"),
  });
}

test("a guest is added with a photo, gets another one, and is deleted", async ({ page, robot }) => {
  robot.guests.splice(1);
  await page.goto("/(tour)/config");
  await page.getByRole("tab", { name: "VIP Enrollment" }).click();
  await expect(page.getByText("Elena Marchetti")).toBeVisible();

  await press(page, "Add VIP User");
  await press(page, "OK");
  await expect(page.getByRole("alert")).toHaveText([
    "Please upload avatar",
    "Please enter name",
    "Please enter position",
  ]);
  await page.getByRole("textbox", { name: "Name" }).fill("Ada");
  // A press next to the field closes the keyboard, but not the form.
  await page.mouse.click(40, 400);
  await page.getByRole("textbox", { name: "Position" }).fill("Guest of honour");
  await pick(page, "face.gif");
  await expect(page.getByText("Please upload PNG or JPG format")).toBeVisible();
  await press(page, "OK");
  await pick(page, "face.png");
  await expect(page.getByRole("alert")).toHaveCount(0);
  await press(page, "OK");
  await expect(page.getByText("Guest of honour")).toBeVisible();
  expect(robot.guests[0]).toMatchObject({ person_name: "Ada", job: "Guest of honour", gender: 1 });
  const { face } = robot.guests[0]!;

  await page.getByRole("button", { name: "Edit" }).first().click();
  await expect(page.getByRole("textbox", { name: "Name" })).toHaveValue("Ada");
  await page.getByRole("radio", { name: "Female" }).click();
  await pick(page, "other.jpeg");
  await expect(page.getByText("Uploading...")).toBeHidden();
  await press(page, "OK");
  await expect.poll(() => robot.guests[0]?.face).toMatch(/jpeg$/);
  expect(robot.guests[0]).toMatchObject({ person_name: "Ada", gender: 2 });
  expect(robot.guests[0]!.face).not.toBe(face);

  await expect(page.getByText("Guest of honour")).toBeVisible();
  await page.getByRole("button", { name: "Delete" }).first().click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  await expect(page.getByText("Guest of honour")).toBeHidden();
  expect(robot.guests).toHaveLength(1);
});
