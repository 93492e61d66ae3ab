import { expect, type Page } from "@playwright/test";

import { storeDraft, speechDraft } from "./scenes/smartTask";
import { press, toast } from "./steps";
import { test } from "./test";
import { exitSlider, slideKnob, stopSlider, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

/** Adds an action at the end of the branch. */
async function add(page: Page, action: string) {
  await page.getByRole("button", { name: "Action", exact: true }).last().click();
  await press(page, action);
  await press(page, "Save");
  await toast(page, `${action} action added`);
}

test("a task is made, tried, stopped, exported and started in the console", async ({ page, robot }) => {
  await page.goto("/(creation)");
  await press(page, "Automations");
  await press(page, "When");
  await press(page, "Manual Trigger");
  await press(page, "Save");
  await add(page, "Move");
  // An unfinished task survives a restart of the app.
  await page.reload();
  await add(page, "Turn");
  // The branch is now longer than the screen.
  await page.mouse.move(300, 700);
  await page.mouse.down();
  await page.mouse.move(300, 400, { steps: 5 });
  await page.mouse.up();
  await page.getByRole("button", { name: "Action", exact: true }).last().click();
  await page.getByRole("tab", { name: "Material" }).click();
  await press(page, "Add Tai Chi, 24 Forms");
  await toast(page, "Material added");
  await expect(page.getByRole("button", { name: /Tai Chi/ })).toBeVisible();

  // During a dance, another stop slider covers the app. The robot is slowed down, so that it has not reached the dance
  // when the test uses the slider of the task.
  robot.change({ tempo: 0.2 });
  await press(page, "Try on Robot");
  await press(page, "Start Now");
  await toast(page, "Task triggered");
  await expect(page.getByRole("button", { name: "Export" })).toBeHidden();
  // The robot continues the task, and the app still shows a stop slider.
  await press(page, "Automations");
  await expect(page.getByRole("button", { name: "Export" })).toBeVisible();
  await slideKnob(await touchScreen(page), stopSlider(page), 220);
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
  const titles = () => robot.received.map(({ title }) => title);
  await expect.poll(() => titles().slice(titles().indexOf("request_damping"))).toContain("request_workflow_stop");
  await press(page, "Cancel");

  await press(page, /^Untitled/);
  await page.getByRole("textbox").fill("Patrol");
  await press(page, "Save");
  await press(page, "Export");
  await press(page, "Export and Enable");
  await toast(page, "Task exported and enabled");
  await expect(page.getByText("Patrol")).toBeVisible();

  robot.change({ robot_status: "Walk", tempo: 0.5 });
  await page.goto("/(console)");
  await page.getByRole("tab", { name: "Automations" }).click();
  await expect(page.getByRole("button", { name: "Patrol" })).toHaveAttribute("aria-selected", "true");
  await press(page, "Trigger Manually");
  await press(page, "OK");
  await toast(page, "Task triggered");
  robot.change({ tempo: 10 });
  await press(page, "Home");
  await expect(page.getByText("Cannot Go Back")).toBeVisible();
  await press(page, "Got it");
  await toast(page, "Task completed");

  // Only one task can be enabled. The list is sorted again after each change, but keeps its selection.
  await press(page, /^New Year/);
  await press(page, "Enable Task");
  await toast(page, "Task enabled");
  expect([...robot.tasks.values()].filter(({ active }) => active).map(({ name }) => name)).toEqual(["New Year"]);
  await press(page, "Disable Task");
  await toast(page, "Task disabled");
  await expect(page.getByRole("button", { name: "Trigger Manually" })).toBeHidden();
  await expect(page.getByRole("button", { name: /^New Year/ })).toHaveAttribute("aria-selected", "true");
});

test("actions can be inserted between others, and replaced by other kinds", async ({ page }) => {
  await page.goto(`/SmartTask?mode=edit&href=${encodeURIComponent("Welcome the guests")}`);
  const cards = page.getByRole("button").filter({ hasText: /^(Move|Turn|Dance|Action)\S/ });
  const distance = page.getByRole("textbox", { name: "Distance" });
  await page.getByRole("button", { name: "Action", exact: true }).nth(1).click();
  await press(page, "Turn");
  await press(page, "Save");
  await expect(cards).toHaveText([/^Move/, /^Turn.*30°/, /Disco Fever/, /^Turn.*90°/, /Wave/]);

  await cards.first().click();
  await distance.fill("0");
  await press(page, "Save");
  await expect(page.getByText("Please enter a distance")).toBeVisible();
  await distance.fill("5.5");
  await press(page, "Switch");
  await press(page, "Move");
  await expect(distance).toHaveValue("5.5");
  // Settings that were not saved are lost.
  await press(page, "Close");
  await cards.first().click();
  await expect(distance).toHaveValue("3");

  await press(page, "Switch");
  await press(page, "Turn");
  await press(page, "Save");
  await expect(cards).toHaveText([/^Turn.*30°/, /^Turn.*30°/, /Disco Fever/, /^Turn.*90°/, /Wave/]);
});

test("viewing a task changes neither the task nor the user's draft", async ({ page, robot }) => {
  const name = "50%25 off";
  const [wave] = [...robot.tasks.values()].filter((task) => task.name === "Morning exercise");
  robot.tasks.set(name, { ...wave!, name, workflow: { ...wave!.workflow, name } });
  await page.goto("/SmartTask");
  await press(page, "When");
  await press(page, "Manual Trigger");
  await press(page, "Save");
  await add(page, "Turn");

  await page.goto("/(creation)");
  const view = async () => {
    await page.getByRole("tab", { name: "Automations Library" }).click();
    await press(page, `Actions ${name}`);
    await page.getByRole("menuitem", { name: "Details" }).click();
  };
  await view();
  await expect(page.getByText("Jumping Jack")).toBeVisible();
  await expect(page.getByRole("button", { name, exact: true })).toBeVisible();
  await page.getByText("08:30").click();
  await expect(page.getByRole("dialog")).toBeHidden();
  await press(page, "Automations");

  robot.answer("request_workflow_task_load", { result: "fail", message: "Busy" });
  await view();
  await toast(page, "Busy");
  robot.recover("request_workflow_task_load");
  await press(page, "Retry");
  await expect(page.getByText("Jumping Jack")).toBeVisible();
  await press(page, "Automations");
  await press(page, /^Automations/);
  await expect(page.getByRole("button", { name: /^Turn/ })).toBeVisible();

  // A saved task that was left with the back key is not the beginning of a new one.
  await page.goBack();
  await page.getByRole("tab", { name: "Automations Library" }).click();
  await page.getByRole("link", { name }).click();
  await expect(page.getByText("Jumping Jack")).toBeVisible();
  await page.goBack();
  await press(page, /^Automations/);
  await expect(page.getByRole("button", { name: "When" })).toBeVisible();
});

test("a saved task opens with its settings, and is saved under its name after changes", async ({ page, robot }) => {
  const drawer = page.getByRole("dialog");
  const edit = (name: string) => page.goto(`/SmartTask?mode=edit&href=${encodeURIComponent(name)}`);
  robot.answer("request_workflow_task_load", { result: "fail", message: "Busy" });
  await edit("New Year");
  await toast(page, "Busy");
  await expect(page.getByRole("button", { name: "Export" })).toBeHidden();
  robot.recover("request_workflow_task_load");
  await press(page, "Retry");
  await press(page, /2027-01-01/);
  await expect(drawer).toContainText("Single DayDate2027-01-01Time00:00");
  await press(page, "Date");
  await page.locator("input[type=date]").fill("2027-02-03");
  await press(page, "OK");
  await press(page, "Save");
  await press(page, /2027-02-03/);
  await press(page, "Delete");
  await toast(page, "Branch deleted");

  await edit("Evening round through the showroom");
  await press(page, /Gamepad Button Trigger/);
  await expect(drawer).toContainText("KeyA Button* FrequencyLong press");

  await edit("Morning exercise");
  await press(page, /08:30/);
  await expect(drawer).toContainText(/End Time[\d-]+Time08:30/);
  await expect(drawer.getByRole("checkbox", { checked: true })).toHaveText(["Mon", "Tue", "Wed", "Thu", "Fri"]);
  await drawer.getByRole("checkbox", { name: "Sat" }).click();
  await press(page, "Save");
  await press(page, /Jumping Jack/);
  await expect(drawer.getByRole("link")).toHaveText([/^Wave/, /^Take a Bow/, /^Jumping Jack/]);
  await press(page, "Delete");
  await page.getByRole("button", { name: "Delete", exact: true }).last().click();
  await toast(page, "Node deleted");
  await press(page, "Export");
  await press(page, "Export Only");
  await toast(page, "Task exported");
  const { active, workflow } = robot.tasks.get("Morning exercise")!;
  expect(active).toBe(false);
  expect(workflow.nodes).toMatchObject([
    { params: { run_at: "08:30", repeat: "daily", ui_trigger_config: { weekdays: [1, 2, 3, 4, 5, 6] } } },
    { type: "action_run", params: { name: "wave" } },
  ]);
});

test("the trigger and the speech actions of a stored draft open with their settings", async ({ page }) => {
  await page.addInitScript(storeDraft, speechDraft);
  await page.goto("/SmartTask");
  await press(page, /Gamepad Button Trigger/);
  await expect(page.getByRole("dialog")).toContainText("KeyB Button");
  await press(page, "Close");
  await press(page, /^Custom Voice/);
  await expect(page.getByRole("textbox", { name: "Text Input" })).toHaveValue("Welcome!");
  await expect(page.getByRole("dialog")).toContainText("VoiceIntellectual Female");
  await press(page, "Close");
  await press(page, /^Dialogue/);
  await expect(page.getByRole("dialog")).toContainText("Current wake word: Hey，Robot");
  await expect(page.getByRole("textbox")).toHaveValue("18");
  await expect(page.getByRole("switch", { checked: true })).toHaveAccessibleName("Continuous Commands");
});

test("an exit from a task's dance ends the whole task, however late the robot answers", async ({ page, robot }) => {
  robot.change({ tempo: 2 });
  robot.manner("request_interrupt_action_joystick", { delayMs: 1_200 });
  await page.goto(`/SmartTask?mode=edit&href=${encodeURIComponent("Welcome the guests")}`);
  await press(page, "Try on Robot");
  await press(page, "Start Now");
  await expect(page.getByText("Slide to Exit")).toBeVisible();
  await slideKnob(await touchScreen(page), exitSlider(page), 290);
  const titles = () => robot.received.map(({ title }) => title);
  await expect.poll(titles).toContain("request_workflow_stop");
  expect(titles()[titles().indexOf("request_interrupt_action_joystick") + 1]).toBe("request_workflow_stop");
  await expect(page.getByText("Slide to Exit")).toBeHidden();
});
