import { expect, type Page } from "@playwright/test";

import { testUser } from "../simulator/cloud/accountRecords";
import { press, toast } from "./steps";
import { test } from "./test";

test.use({ isSignedIn: false });

/** Slides the piece to `x`, in the server's coordinates. */
async function slide(page: Page, x: number) {
  const knob = page.getByRole("slider");
  const { x: left, y: top } = (await knob.boundingBox())!;
  await page.mouse.move(left + 30, top + 30);
  await page.mouse.down();
  await page.mouse.move(left + 30 + (x * 528) / 310, top + 40, { steps: 10 });
  await page.mouse.up();
}

test("a new user reads the terms, solves the puzzle and registers", async ({ page, cloud }) => {
  const email = "lee@example.com";
  await page.goto("/login");
  await press(page, "Email login");
  await page.getByRole("link", { name: "Terms of Service" }).click();
  await expect(page.locator("iframe")).toHaveAttribute("src", /terms-en.*pdf/);
  await page.getByRole("button", { name: "Close" }).last().click();
  await expect(page.getByRole("checkbox")).not.toBeChecked();

  await page.getByRole("textbox").fill(email);
  await press(page, "Next");
  await press(page, "Agree");
  await expect(page.getByRole("slider")).toBeVisible();
  await slide(page, cloud.accounts.puzzle.x + 12);
  await toast(page, "Verification request failed");
  await expect(page.getByText("Verification request failed")).toBeHidden();
  await expect(page.getByRole("slider")).toBeVisible();
  await slide(page, cloud.accounts.puzzle.x);

  await expect(page.getByText(`Email code sent to ${email}`)).toBeVisible();
  await expect(page.getByText(/Resend in \d+s/)).toBeVisible();
  const cells = page.getByRole("textbox");
  await cells.first().focus();
  await page.keyboard.type("00");
  await expect(cells.nth(2)).toBeFocused();
  await page.keyboard.press("Backspace");
  await expect(cells.nth(1)).toBeFocused();
  await page.keyboard.press("Backspace");
  await expect(cells.first()).toBeFocused();
  await page.keyboard.type(cloud.accounts.latestCode(email)!);
  await press(page, "Log in");

  await page.getByPlaceholder("New password").fill("robot5678");
  await page.getByPlaceholder("Confirm password").fill("robot567");
  await press(page, "Log in");
  await expect(page.getByText("Passwords do not match")).toBeVisible();
  await page.getByPlaceholder("Confirm password").fill("robot5678");
  await press(page, "Log in");
  await toast(page, "Registered and logged in successfully");
  await expect(page).not.toHaveURL(/login/);
  expect(cloud.received.filter(({ path }) => path.endsWith("verification-codes"))).toHaveLength(1);
});

test("a known user signs in with a code and with a password, and replaces a forgotten password", async ({
  page,
  cloud,
}) => {
  const { phonenumber, password } = testUser;
  async function enter(way: "Next" | "Password") {
    await page.goto("/login");
    await page.getByRole("textbox").fill(`+86 ${phonenumber.slice(0, 3)} ${phonenumber.slice(3)}`);
    if (way === "Next") await page.getByRole("checkbox").click();
    await press(page, way);
  }
  const enterCode = async (next: string) => {
    await expect(page.getByText("Code sent to 138 0000 0000")).toBeVisible();
    await toast(page, "Verification code sent");
    await page.getByRole("textbox").first().fill(cloud.accounts.latestCode(phonenumber)!);
    await press(page, next);
  };
  await enter("Next");
  await enterCode("Log in");
  await toast(page, "Logged in successfully");

  await enter("Password");
  await expect(page.getByPlaceholder("Password")).toBeVisible();
  // The Escape key does the same as the tablet's back button.
  await page.keyboard.press("Escape");
  await expect(page.getByText("Log in or sign up")).toBeVisible();
  await enter("Password");
  await page.getByPlaceholder("Password").fill(password);
  await press(page, "Log in");
  await toast(page, "Logged in successfully");

  await enter("Password");
  await press(page, "Forgot password?");
  await enterCode("Next");
  await page.getByPlaceholder("New password").fill("robot5678");
  await page.getByPlaceholder("Confirm password").fill("robot5678");
  await press(page, "Submit");
  await toast(page, "Password reset and logged in successfully");
  expect(cloud.accounts.find(phonenumber)?.password).toBe("robot5678");
});
