import { expect, type Page } from "@playwright/test";

import { type Fleet, loopbackNetworkOf } from "../simulator/fleet";
import { pause } from "../simulator/pause";
import { test } from "./fleet";
import { press, toast } from "./steps";
import { exitSlider, slideKnob, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

const dancing = ({ robots }: Fleet) =>
  robots.flatMap(({ state }) => (state.controller_sequence_state === "running" ? state.accid : []));
const robot = (page: Page, accid: string) => page.getByRole("checkbox", { name: accid });

/** Makes a task from the list or the entry page. */
async function createTask(page: Page, name: string, side: string, work: string) {
  await press(page, "Create Task");
  await page.getByLabel("Task Name").fill(name);
  await pickWork(page, side, work);
  await press(page, "Save");
  await toast(page, "Task created successfully");
}
async function pickWork(page: Page, side: string, work: string) {
  await press(page, /^Related Motions/);
  await page.getByRole("tab", { name: side }).click();
  await press(page, `Select ${work}`);
}
const pickFromMenu = async (page: Page, task: string, item: string) => {
  await press(page, `Edit ${task}`);
  await page.getByRole("menuitem", { name: item }).click();
};
async function run(page: Page) {
  await press(page, "Execute");
  await press(page, "Confirm & Execute");
}
const slideToExit = async (page: Page) => slideKnob(await touchScreen(page), exitSlider(page), 280);

/** Stores a task on the tablet. */
async function keepTask(page: Page, devices: string[]) {
  const work = { workId: "dance:d", workName: "D", workMapping: "disco_fever", workSource: "official_dance" };
  const task = { id: "t1", name: "Gala", ...work, devices, createdAt: "", updatedAt: "" };
  const stored = JSON.stringify({ state: { tasks: [task] } });
  await page.addInitScript((text) => localStorage.setItem("swarm-task-storage", text), stored);
}

test("three robots are checked and dance together, and one slider ends all of them", async ({ page, fleet, phone }) => {
  fleet.robots[1]!.change({ battery: "20" });
  // The tablet is still on the hotspot of one of the robots.
  phone.ssid = fleet.robots[0]!.state.accid;
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Fleet Control");
  phone.ssid = "Home";
  await createTask(page, "Gala", "Official works", "Disco Fever");
  await press(page, "Add Devices");
  for (const accid of ["HU_Q73_01_001", "HU_Q73_01_007", "HU_Q73_01_012"]) await robot(page, accid).click();
  await run(page);
  await expect(page.getByRole("alertdialog")).toContainText("Device HU_Q73_01_007 has low battery");
  expect(dancing(fleet)).toEqual([]);

  // The robot is off while its battery is replaced.
  fleet.robots[1]!.leave();
  fleet.robots[1]!.change({ battery: "80", robot_status: "Walk" });
  fleet.robots[1]!.comeBack();
  await press(page, "Check again");
  await expect.poll(() => dancing(fleet)).toEqual(["HU_Q73_01_001", "HU_Q73_01_007", "HU_Q73_01_012"]);
  await slideToExit(page);
  await toast(page, "Interrupted and exited successfully");
  expect(dancing(fleet)).toEqual([]);

  // The task has remembered its robots.
  for (const one of fleet.robots) one.change({ tempo: 10 });
  await press(page, "Execute");
  await expect(robot(page, "HU_Q73_01_012")).toBeChecked();
  await run(page);
  await expect(page.getByText("Task Complete")).toBeVisible();
  const runAgain = async () => {
    await press(page, "Run again");
    await press(page, "Confirm & Execute");
  };
  fleet.robots[1]!.leave();
  await runAgain();
  await toast(page, "Could not read robot status");
  fleet.robots[1]!.comeBack();
  await runAgain();
  await expect(page.getByText("Task Running")).toBeVisible();
  await expect(page.getByText("Task Complete")).toBeVisible();
  await press(page, "Back");

  await page.getByRole("link", { name: "View all (3)" }).click();
  // The id is on the task's card, and also in the dialog.
  await expect(page.getByText("HU_Q73_01_012")).toHaveCount(2);
  await page.getByLabel("Close").click();

  await press(page, "Fleet Control");
  const settings = page.waitForEvent("popup");
  await press(page, "Exit");
  await (await settings).close();
  await expect.poll(() => fleet.robots.map(({ state }) => state.robot_status)).toEqual(Array(4).fill("Walk"));
  // A headless browser does not hide pages behind each other, so this event has to be sent.
  await page.evaluate(() => void document.dispatchEvent(new Event("visibilitychange")));
  await expect(page).toHaveURL(/\/home$/);
  await page.goBack();
  await expect(page.getByText("Create Task")).toBeHidden();
});

test("a choreography runs only when its music is on every robot", async ({ page, fleet }) => {
  for (const one of fleet.robots) one.change({ tempo: 10 });
  await page.goto("/(swarm)");
  await createTask(page, "Birthday", "My works", "Lilys-Birthday");
  await press(page, "Add Devices");
  for (const accid of ["HU_Q73_01_001", "HU_Q73_01_007"]) await robot(page, accid).click();
  await run(page);
  await expect(page.getByText("material has not been synced")).toBeVisible();
  await press(page, "OK");

  await press(page, "Execute");
  await press(page, "About asset sync");
  await page.getByRole("button", { name: "Close" }).last().click();
  await press(page, "Sync assets");
  await toast(page, "Assets synced");
  const hasSong = ({ files }: Fleet["robots"][number]) =>
    [...files.files.keys()].some((path) => path.endsWith("/bright_morning_0s-8s.mp3"));
  expect(fleet.robots.map(hasSong)).toEqual([true, true, false, false]);
  await run(page);
  await expect(page.getByText("Task Complete")).toBeVisible();

  await press(page, "Back");

  // The robots do not have the files of the new work yet.
  await pickFromMenu(page, "Birthday", "Edit");
  await pickWork(page, "My works", "Summer-Party");
  await press(page, "Save");
  await press(page, "Execute");
  await run(page);
  await expect(page.getByText("material has not been synced")).toBeVisible();
});

test("a saved task gets another name, and a dance of the other product line", async ({ page, fleet }) => {
  await keepTask(page, []);
  const line = JSON.stringify({ state: { selectedRobotType: "HU_W84_01" } });
  await page.addInitScript((text) => localStorage.setItem("robot-type-storage", text), line);
  await page.goto("/swarmTaskList");
  await pickFromMenu(page, "Gala", "Edit");
  await expect(page.getByLabel("Task Name")).toHaveValue("Gala");
  await page.getByLabel("Task Name").fill("Finale");
  await press(page, /^Related Motions/);
  await press(page, "Close");
  await pickWork(page, "Official works", "Little Disco");
  await press(page, "Save");
  await toast(page, "Task updated successfully");
  await press(page, "Add Devices");
  await robot(page, "HU_W84_01_014").click();
  await run(page);
  await expect.poll(() => dancing(fleet)).toEqual(["HU_W84_01_014"]);
  await expect(page.getByText("Task Complete")).toBeVisible();
  await press(page, "Back");
  await pickFromMenu(page, "Finale", "Delete");
  await press(page, "OK");
  await toast(page, "Task deleted successfully");
  await expect(page.getByText("No tasks")).toBeVisible();
});

test("a robot that does not know the dance is named while the others perform it, and at the end", async ({
  page,
  fleet,
}) => {
  await keepTask(page, ["HU_Q73_01_001", "HU_W84_01_014"]);
  await page.goto("/swarmTaskList");
  await press(page, "Execute");
  await expect(robot(page, "HU_W84_01_014")).toBeChecked();
  await run(page);
  const failure = "Failed on: HU_W84_01_014";
  await expect(page.getByRole("alert").getByText(failure)).toBeVisible();
  expect(dancing(fleet)).toEqual(["HU_Q73_01_001"]);
  fleet.robots[0]!.change({ controller_sequence_state: "completed" });
  await expect(page.getByRole("alertdialog")).toContainText(failure);
});

test("after another task, a refresh finds all robots of a task again", async ({ page, fleet }) => {
  for (const one of fleet.robots) one.change({ tempo: 10 });
  await keepTask(page, ["HU_Q73_01_001", "HU_Q73_01_007"]);
  await page.goto("/swarmTaskList");
  await createTask(page, "Solo", "Official works", "Disco Fever");
  await press(page, "Add Devices");
  await robot(page, "HU_Q73_01_001").click();
  await run(page);
  await expect(page.getByText("Task Complete")).toBeVisible();
  await press(page, "Back");
  await page.getByRole("button", { name: "Execute" }).last().click();
  // The robots of the previous run are still connected, so the app does not search by itself.
  await expect(robot(page, "HU_Q73_01_001")).toBeChecked();
  await expect(page.getByRole("checkbox")).toHaveCount(1);
  await press(page, "Refresh");
  await expect(robot(page, "HU_Q73_01_007")).toBeChecked();
});

test("the exit slider of a run stays when the user leaves its page, and while a robot can't be reached", async ({
  page,
  fleet,
}) => {
  const devices = ["HU_Q73_01_001", "HU_Q73_01_007"];
  await keepTask(page, devices);
  await page.goto("/swarmTaskList");
  await press(page, "Execute");
  await expect(robot(page, devices[1]!)).toBeChecked();
  await run(page);
  await expect.poll(() => dancing(fleet)).toEqual(devices);
  await expect(page).toHaveURL(/swarmRunning/);
  const slider = await page.getByRole("slider").elementHandle();
  await page.goBack();
  await expect(page).toHaveURL(/executeDevice/);
  await page.goBack();
  await expect(page).toHaveURL(/swarmTaskList/);
  // The slider must be the same element as before, since a finger may be on it.
  expect(await slider?.evaluate(({ isConnected }) => isConnected)).toBe(true);
  fleet.robots[1]!.leave();
  await slideToExit(page);
  await expect.poll(() => dancing(fleet)).toEqual(devices.slice(1));
  await expect(page.getByRole("status").getByText("Failed to interrupt and exit")).toBeVisible();
  fleet.robots[1]!.comeBack();
  await expect.poll(() => dancing(fleet)).toEqual([]);
  await expect(page.getByText("Gala")).toBeVisible();
});

test("robots that still dance after a restart of the app have their exit slider on every screen", async ({
  page,
  fleet,
  phone,
}) => {
  const devices = ["HU_Q73_01_007", "HU_Q73_01_012"];
  await keepTask(page, devices);
  for (const one of fleet.robots) one.change({ tempo: 0.1 });
  await page.goto("/swarmTaskList");
  await press(page, "Execute");
  await expect(robot(page, devices[1]!)).toBeChecked();
  await run(page);
  await expect.poll(() => dancing(fleet)).toEqual(devices);
  await expect(page).toHaveURL(/swarmRunning/);
  await page.reload();
  await expect(page).toHaveURL(/swarmTaskList/);
  await page.goto("/home");
  await expect(page.getByRole("slider", { name: "Slide to Exit" })).toBeVisible();
  await press(page, "Tutorials");
  await expect(page).toHaveURL(/course/);
  expect(dancing(fleet)).toEqual(devices);
  // On another Wi-Fi, the app could not stop the robots.
  await page.goto("/networkSettings?taskId=t1");
  await press(page, /^Office/);
  await page.getByPlaceholder("Enter password").fill("secret12");
  await press(page, "Connect");
  await press(page, "Start Connecting");
  await toast(page, "The robot is running. Please try again after it finishes.");
  expect(phone.ssid).toBe("Home");
  await slideToExit(page);
  await toast(page, "Interrupted and exited successfully");
  expect(dancing(fleet)).toEqual([]);
  await expect(page.getByRole("slider", { name: "Slide to Exit" })).toBeHidden();
});

test("the exit slider of some robots also cancels the checks of others", async ({ page, fleet, cloud }) => {
  const [, dancer, next] = fleet.robots;
  await keepTask(page, [next!.state.accid]);
  dancer!.change({ robot_status: "Menu", controller_sequence_state: "running" });
  const ip = `${loopbackNetworkOf(new URL(cloud.address).hostname)}.2`;
  const started = [{ ip, accid: dancer!.state.accid, state: "moving" }];
  const stored = JSON.stringify({ state: { robots: started } });
  await page.addInitScript((text) => localStorage.setItem("started-robots-storage", text), stored);
  await page.goto("/swarmTaskList");
  await press(page, "Execute");
  await expect(robot(page, next!.state.accid)).toBeChecked();
  next!.manner("request_get_action_library_status", { delayMs: 2_000 });
  await run(page);
  await expect(page.getByText("Checking…")).toBeVisible();
  await slideToExit(page);
  await toast(page, "Interrupted and exited successfully");
  await expect(page.getByText("Checking…")).toBeHidden();
  await pause(3_000);
  expect(next!.received.filter(({ title }) => title === "request_dance")).toEqual([]);
});

test("robots that dance on the page for tests are ended with the same slider", async ({ page, fleet }) => {
  await page.goto("/swarmTemp");
  await press(page, "Scan Devices");
  await expect(page.getByText("Device List (4/4)")).toBeVisible();
  await press(page, "Refresh");
  await page.getByText("disco_fever").click();
  await press(page, "Enter Action Library");
  await expect.poll(() => fleet.robots.map(({ state }) => state.robot_status)).toEqual(Array(4).fill("Menu"));
  await press(page, /^Run: /);
  await expect.poll(() => dancing(fleet)).toHaveLength(3);
  await slideToExit(page);
  await expect.poll(() => dancing(fleet)).toEqual([]);
});

test("opening a run by its URL does not start robots that were not checked", async ({ page, fleet }) => {
  await keepTask(page, ["HU_Q73_01_001"]);
  await page.goto("/swarmTemp");
  await press(page, "Scan Devices");
  await expect(page.getByText("Device List (4/4)")).toBeVisible();
  await page.goto("/swarmRunning?taskId=t1");
  await expect(page.getByText("Gala")).toBeVisible();
  await page.goto("/swarmCompleted?taskId=t1");
  await press(page, "Run again");
  await press(page, "Confirm & Execute");
  await toast(page, "Not all task robots were found");
  expect(fleet.robots.flatMap(({ received }) => received.filter(({ title }) => /dance$|sync/.test(title)))).toEqual([]);
});

test("the robots of a task are connected to another network, one after the other", async ({ page, fleet, phone }) => {
  const devices = fleet.robots.slice(0, 2).map(({ state }) => state.accid);
  await keepTask(page, devices);
  for (const one of fleet.robots) one.change({ joiningMs: 300 });
  await page.goto("/networkSettings?taskId=t1");
  await press(page, /^Office/);
  await page.getByPlaceholder("Enter password").fill("secret12");
  await press(page, "Connect");
  fleet.robots[1]!.answer("request_connect_wifi", { result: "fail" });
  await press(page, "Start Connecting");
  const failure = page.getByText(`Device ${devices[1]} failed to configure the network`);
  await expect(failure).toBeVisible({ timeout: 30_000 });
  fleet.robots[1]!.recover("request_connect_wifi");
  await press(page, "Reconfigure");
  await press(page, "Start Connecting");
  await expect(page.getByText("Configuration Successful")).toBeVisible({ timeout: 30_000 });
  expect(fleet.robots.map(({ state }) => state.ssid)).toEqual(["Office", "Office", "Home", "Home"]);
  // The tablet is back on the network from which it can reach the cloud.
  await expect.poll(() => phone.ssid).toBe("Home");
  phone.ssid = "Office";
  await press(page, "Execute");
  await expect(robot(page, devices[1]!)).toBeChecked();
  await expect(page.getByRole("checkbox")).toHaveCount(2);
});
