import { expect, type Page } from "@playwright/test";

import { testUser } from "../simulator/cloud/accountRecords";
import type { Cloud } from "../simulator/cloud/cloud";
import { press, toast } from "./steps";
import { test } from "./test";

/** Enters the latest code, after `count` codes were sent. Every dialog sends exactly one. */
async function enterCode(page: Page, cloud: Cloud, count: number, identifier: string, shown: string) {
  await expect(page.getByText(`Code sent to ${shown}`)).toBeVisible();
  const sent = () => cloud.received.filter(({ path }) => path.endsWith("verification-codes")).length;
  await expect.poll(sent).toBe(count);
  await page.getByRole("textbox").first().fill(cloud.accounts.latestCode(identifier)!);
  await press(page, "Submit");
}
/** The sign-in screen is shown, and there is nothing to go back to. */
async function expectSignedOut(page: Page) {
  await expect(page.getByText("Log in or sign up")).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL("about:blank");
}

test("the user changes the nickname and the language, and finds the latest app", async ({ page, cloud }) => {
  await page.goto("/home");
  await press(page, "Me");
  await page.getByRole("button", { name: "Kim" }).click();
  await page.getByRole("textbox").fill("Kim Lee");
  await expect(page.getByText("Only letters, Chinese characters and digits are allowed")).toBeVisible();
  await page.getByRole("textbox").fill("金Lee7");
  await press(page, "Save");
  await toast(page, "Nickname updated");
  await expect(page.getByRole("button", { name: "金Lee7" })).toBeVisible();
  expect(cloud.accounts.find(testUser.phonenumber)?.nickName).toBe("金Lee7");

  const version = page.getByRole("button", { name: "V1.2.6" });
  for (let tap = 0; tap < 7; tap++) await version.click();
  await toast(page, "Switched to Beta");
  await expect(version).toHaveText("beta V1.2.6");

  await press(page, "Settings");
  await page.getByText("About App").click();
  await expect(page.getByText("Version V 2.0.0 is available")).toBeVisible();
  const opened = page.waitForEvent("popup");
  await press(page, "Download Package");
  await expect((await opened).getByText("pad_app-2.0.0")).toBeVisible();

  await page.getByText("Language").click();
  await page.getByRole("radio", { name: "简体中文" }).click();
  await expect(page.getByText("消息通知管理")).toBeVisible();
});

test("the user changes the phone number and the password, and deletes the account", async ({ page, cloud }) => {
  const next = "13700000000";
  await page.goto("/AccountSecurity");
  await press(page, "Change");
  await enterCode(page, cloud, 1, testUser.phonenumber, "138 **** 0000");
  await page.getByPlaceholder("Enter new phone number").fill(next);
  await press(page, "Verify and bind phone number");
  await enterCode(page, cloud, 2, next, next);
  await toast(page, "Phone number changed");
  await expect(page.getByText("137 **** 0000")).toBeVisible();

  await press(page, "Reset password");
  await enterCode(page, cloud, 3, next, "137 **** 0000");
  await page.getByPlaceholder("Password", { exact: true }).fill("robot5678");
  await page.getByPlaceholder("Confirm password").fill("robot5678");
  await press(page, "Submit");
  await toast(page, "Password changed");
  expect(cloud.accounts.find(next)?.password).toBe("robot5678");

  await press(page, "Delete account");
  await press(page, "Delete now");
  await enterCode(page, cloud, 4, next, "137 **** 0000");
  await toast(page, "Account deleted successfully");
  expect(cloud.accounts.find(next)).toBeUndefined();
  await expectSignedOut(page);
});

test("the user can log out only when the robot is at rest", async ({ page, cloud, robot }) => {
  await page.goto("/home");
  await press(page, "Me");
  await press(page, "Account & Security");
  await press(page, "Log out");
  await toast(page, "The robot is in motion mode and cannot be logged out");

  robot.change({ robot_status: "Damped" });
  await expect(async () => {
    await press(page, "Log out");
    await expect(page.getByRole("alertdialog")).toBeVisible({ timeout: 500 });
  }).toPass();
  await press(page, "OK");
  await toast(page, "Logged out successfully");
  await expectSignedOut(page);
  expect(cloud.accounts.signedIn(testUser.token)).toBeUndefined();
});
