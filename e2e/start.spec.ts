import { expect } from "@playwright/test";

import { test } from "./test";

test.describe("signed out", () => {
  test.use({ isSignedIn: false });

  test("the chosen language is used at once, and at the next start", async ({ page }) => {
    await page.goto("/");
    await expect(page.getByText("Log in or sign up")).toBeVisible();
    await page.getByText("简体中文 >").click();
    const sheet = page.getByRole("dialog", { name: "Select Language" });
    await expect(sheet.getByRole("radio", { name: "English" })).toBeChecked();
    await sheet.getByRole("radio", { name: "简体中文" }).click();
    await expect(sheet).toBeHidden();
    await expect(page.getByText("登录或注册")).toBeVisible();

    await page.goto("/");
    await expect(page.getByText("登录或注册")).toBeVisible();
  });

  test("opening a page by its URL leads to the sign-in screen, and does not connect to the robot", async ({
    page,
    robot,
  }) => {
    await page.goto("/home");
    await expect(page.getByText("Log in or sign up")).toBeVisible();
    await page.waitForTimeout(500);
    expect(robot.listenerCount()).toBe(0);
    await page.goBack();
    await expect(page).toHaveURL("about:blank");
  });
});

test("an expired login is reported above the first screen, and leads to the sign-in screen", async ({
  page,
  cloud,
}) => {
  cloud.answer("GET /main/api/v1/users/me", { status: 401 });
  await page.goto("/");
  await expect(page.getByText("Your session has expired. Please log in again.")).toBeVisible();
  await page.getByRole("button", { name: "OK" }).click();
  await expect(page.getByText("Log in or sign up")).toBeVisible();
});

test("an unknown URL opens the start screen", async ({ page }) => {
  await page.goto("/nowhere/at-all");
  await expect(page.getByRole("button", { name: "Control Center" })).toBeVisible();
});
