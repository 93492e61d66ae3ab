import { expect, type Page } from "@playwright/test";

import { inStep, watchPlayers } from "./players";
import { press, toast } from "./steps";
import { test } from "./test";

const card = (page: Page, name: string) => page.getByRole("link", { name, exact: true });
/** A work in the console's list. */
const row = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true });
/** The titles of all cards in order, read from their menu buttons. */
const titles = (page: Page) =>
  page
    .getByRole("button", { name: /^Actions / })
    .evaluateAll((buttons) => buttons.map((button) => button.getAttribute("aria-label")!.slice("Actions ".length)));
const runOf = (page: Page, name: string) =>
  page
    .getByText(name, { exact: true })
    .locator("xpath=../..")
    .getByRole("button", { name: /^(Run|Enable)$/ });

test("works can be watched, opened in the console and deleted from their cards", async ({ page, cloud, phone }) => {
  await watchPlayers(page);
  await page.goto("/(creation)");
  await expect(card(page, "Lilys-Birthday")).toBeVisible();
  // Browsers and screen readers do not support a button inside another one.
  await expect(page.locator("button button")).toHaveCount(0);
  expect((await titles(page)).slice(0, 3)).toEqual(["Lilys-Birthday", "Summer-Party", "橱窗周末表演"]);
  await press(page, "Preview Summer-Party");
  await inStep(page, ["disco_fever.mp4", "bright_morning.mp3"]);
  await press(page, "Close");

  await tab(page, "Video to Motion").click();
  await runOf(page, "HelloAll").click();
  await expect(row(page, "HelloAll")).toHaveAttribute("aria-selected", "true");
  await press(page, "Home");

  // The list is reloaded while the dialog is open, and then has another work in this place.
  await press(page, "Actions 谢幕");
  // Only drafts can be edited.
  await expect(page.getByRole("menuitem")).toHaveText(["Delete"]);
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await expect(page.getByText(/cannot be recovered/)).toBeVisible();
  const [bow] = [...cloud.content.works].filter(({ name }) => name === "谢幕");
  cloud.content.works.add({ ...bow!, name: "Fresh", displayName: "Fresh", modifiedAt: "2026-12-31T10:00:00.000Z" });
  phone.isOnline = false;
  // The app asks the tablet every second whether there is internet.
  await page.waitForTimeout(3_000);
  phone.isOnline = true;
  await expect(page.getByText("Fresh")).toBeVisible();
  await press(page, "Delete");
  await toast(page, "Deleted successfully");
  await expect.poll(() => titles(page)).toEqual(["Fresh", "HelloAll"]);
  expect([...cloud.content.works].map(({ name }) => name)).not.toContain("谢幕");

  await tab(page, "Motion Teaching").click();
  await press(page, "Actions 击掌");
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await press(page, "Delete");
  const taught = () => [...cloud.content.works].filter(({ kind }) => kind === "manual_teach").map(({ name }) => name);
  await expect.poll(taught).toEqual(["PourTea"]);
  await runOf(page, "PourTea").click();
  await expect(row(page, "PourTea")).toHaveAttribute("aria-selected", "true");
  await press(page, "Home");

  // Works of one kind are never shown in the list of another kind.
  cloud.answer("GET /content/api/v1/mimic-dance/list", { status: 500 });
  await tab(page, "Dance Builder").click();
  await expect(page.getByRole("button", { name: "Retry" })).toBeVisible();
  expect(await titles(page)).toEqual([]);
});

test("a changed work comes first, and can be opened in the console; two steps back lead home", async ({ page }) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Create");
  await card(page, "Summer-Party").click();
  await toast(page, "Work loaded onto the timeline", 60_000);
  await press(page, "Export");
  await toast(page, "Exported and uploaded successfully", 60_000);
  await expect.poll(async () => (await titles(page))[0]).toBe("Summer-Party");
  await runOf(page, "Summer-Party").click();
  await expect(row(page, "Summer-Party")).toHaveAttribute("aria-selected", "true");
  await press(page, "Home");
  await press(page, "Create");
  await expect(page.getByText("86%")).toBeVisible();
});

test("a task is enabled in its menu, and its button opens it in the console", async ({ page, robot }) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Create");
  await tab(page, "Automations Library").click();
  await expect(runOf(page, "Welcome the guests")).toBeDisabled();
  await card(page, "Welcome the guests").click();
  await expect(page).toHaveURL(/href=Welcome.*mode=edit/);
  await press(page, "Automations");
  await press(page, "Confirm");
  await press(page, "Actions Welcome the guests");
  await page.getByRole("menuitem", { name: "Details" }).click();
  await expect(page).toHaveURL(/href=Welcome(?!.*mode)/);
  await press(page, "Automations");
  await press(page, "Actions New Year");
  await page.getByRole("menuitem", { name: "Ask Settings" }).click();
  await page.getByRole("switch").click();
  await press(page, "Save");
  await runOf(page, "New Year").click();
  await expect(page.getByRole("button", { name: /^New Year/ })).toHaveAttribute("aria-selected", "true");
  await press(page, "Enable Task");
  await expect(page.getByText("Enable this task?")).toBeVisible();
  await press(page, "Cancel");
  await press(page, "Home");

  await press(page, "Actions New Year");
  await page.getByRole("menuitem", { name: "Enable" }).click();
  await press(page, "OK");
  await toast(page, "Task enabled");
  await expect(runOf(page, "New Year")).toBeDisabled();
  expect(robot.tasks.get("New Year")!.active).toBe(true);

  // While the robot has not answered yet, a second press must not send the request again.
  robot.manner("request_workflow_task_delete", { delayMs: 800 });
  await press(page, "Actions New Year");
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await press(page, "Delete");
  await expect(page.getByRole("button", { name: "Delete", exact: true })).toBeDisabled();
  // The task disappears even if the list cannot be loaded again.
  robot.answer("request_workflow_state", undefined);
  await toast(page, "Deleted successfully");
  await expect(page.getByText("New Year")).toBeHidden();
  expect(robot.received.filter(({ title }) => title === "request_workflow_task_delete")).toHaveLength(1);
});

test("the user of a Pemko sees only what this robot can do, and works for it", async ({ page, robot }) => {
  robot.change({ accid: "HU_W84_01_014" });
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Create");
  await expect(card(page, "Party-Starter")).toBeVisible();
  await expect(page.getByRole("button", { name: /^(Automations|Video to Motion|Motion Teaching)$/ })).toHaveCount(0);
  await press(page, "More Features");
  await toast(page, "Coming soon");
  await press(page, "Dance Builder");
  await press(page, "Add Little Disco");
  await tab(page, "Mine").click();
  await expect(page.getByRole("button", { name: "Add Party-Starter" })).toBeVisible();
  await expect(tab(page, "Video to Motion")).toHaveCount(0);
});
