import { expect } from "@playwright/test";

import { test } from "./test";

test.describe("signed out", () => {
  test.use({ isSignedIn: false });

  test("the chosen language counts at once and at the next start", async ({ page }) => {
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

  test("a page opened by its address leads to sign-in, and never to the robot", async ({ page, robot }) => {
    await page.goto("/home");
    await expect(page.getByText("Log in or sign up")).toBeVisible();
    await page.waitForTimeout(500);
    expect(robot.listenerCount()).toBe(0);
    await page.goBack();
    await expect(page).toHaveURL("about:blank");
  });
});

test("an expired login is told over the first screen and leads to sign-in", async ({ page, cloud }) => {
  cloud.answer("GET /main/api/v1/users/me", { status: 401 });
  await page.goto("/");
  await expect(page.getByText("Your session has expired. Please log in again.")).toBeVisible();
  await page.getByRole("button", { name: "OK" }).click();
  await expect(page.getByText("Log in or sign up")).toBeVisible();
});

test("an address that leads nowhere begins where the app begins", async ({ page }) => {
  await page.goto("/nowhere/at-all");
  await expect(page.getByRole("button", { name: "Control Center" })).toBeVisible();
});
