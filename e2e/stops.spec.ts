import { expect, type Page } from "@playwright/test";

import type { SimulatedRobot } from "../simulator/robot/robot";
import { press } from "./steps";
import { test } from "./test";
import { slideKnob, stopSlider, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

const slideStop = async (page: Page) => slideKnob(await touchScreen(page), stopSlider(page), 240);
async function stop(page: Page, robot: SimulatedRobot) {
  await slideStop(page);
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
  await expect(page.getByText("Robot E-Stopped")).toBeVisible();
}
async function walkAgain(page: Page, robot: SimulatedRobot) {
  await press(page, "Cancel");
  robot.change({ robot_status: "Walk" });
  await expect(stopSlider(page)).toBeVisible();
}
async function store(page: Page) {
  await press(page, "Store");
  await page.getByRole("radio", { name: "Lying Store" }).click();
  await press(page, "OK");
}

test("no dialog blocks the stop slider of the screen below", async ({ page, robot }) => {
  const fault = () => robot.fault({ display_level: "ERROR", active_faults: [{ name: "Knee" }] });
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();

  // This dialog can't be closed, and stays open for over a minute.
  await press(page, "Physical Controller Status");
  await press(page, "Connect >");
  await press(page, "OK");
  await expect(page.getByRole("button", { name: "Pairing" })).toBeVisible();
  await stop(page, robot);
  await expect(page.getByText("Gamepad Connection")).toBeHidden();
  await walkAgain(page, robot);

  await press(page, "Remote");
  await expect(page.getByText("Current Robot Status")).toBeVisible();
  const place = await stopSlider(page).boundingBox();
  fault();
  await expect(page.getByText("Robot Fault Alert")).toBeVisible();
  expect(await stopSlider(page).boundingBox()).toEqual(place);

  // The dialog closes by itself, but the finger still holds the knob.
  const touch = await touchScreen(page);
  const finger = { x: place!.x + 20, y: place!.y + 20, id: 1 };
  await touch("touchStart", finger);
  robot.fault({ event: "cleared" });
  await expect(page.getByText("Robot Fault Alert")).toBeHidden();
  await touch("touchMove", { ...finger, x: finger.x + 240 });
  await touch("touchEnd", { ...finger, x: finger.x + 240 });
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
});

test("while the app moves the robot, every screen has a stop slider, and nothing moves the robot after it", async ({
  page,
  robot,
}) => {
  robot.state.postureMs = 20_000;
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, "Me");
  await expect(page.getByText("Device Management")).toBeVisible();
  await expect(stopSlider(page)).toBeHidden();
  robot.promptLowPower();
  await press(page, "OK");
  await expect(page.getByRole("button", { name: "Switching..." })).toBeVisible();
  await stop(page, robot);
  await expect(page.getByText("Low Power Mode")).toBeHidden();
  await expect(page.getByRole("status")).toHaveText("E-Stop activated");
  await press(page, "Cancel");
  await press(page, "Me");
  robot.change({ robot_status: "Walk" });

  await store(page);
  const lieDown = page.getByRole("button", { name: "Store", exact: true });
  await lieDown.click({ trial: true });
  robot.answer("request_damping", { result: "fail" }, { delayMs: 1_500 });
  await slideStop(page);
  const { x, y } = (await lieDown.boundingBox())!;
  await page.mouse.click(x + 20, y + 20);
  await expect(page.getByRole("status")).toHaveText("Failed to activate E-Stop. Please try again.");
  expect(robot.received.map(({ title }) => title)).not.toContain("request_lie_down");
  robot.recover("request_damping");

  await lieDown.click();
  await expect.poll(() => robot.state.robot_status).toBe("LieDown");
  await press(page, "Lying Store");
  await press(page, "Me");
  await expect(page.getByText("Device Management")).toBeVisible();
  await stop(page, robot);
});

test("if the robot is stopped during a guide, the guide for standing up replaces that one", async ({ page, robot }) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await store(page);
  await expect(page.getByRole("button", { name: "Lying Store" })).toBeVisible();
  await stop(page, robot);
  await press(page, "Release and Restart");
  await page.getByRole("radio", { name: "Lying Startup" }).click();
  await press(page, "OK");
  await press(page, "Lying Startup");
  await expect(page.getByRole("button", { name: "Control Center" })).toBeVisible();
});

test("a robot that is lying down keeps its stop slider on the pages for fleets, and on the way back", async ({
  page,
  robot,
  phone,
}) => {
  const work = { workId: "dance:d", workName: "D", workMapping: "disco_fever" };
  const task = { id: "t1", name: "Gala", ...work, devices: [], createdAt: "", updatedAt: "" };
  const stored = JSON.stringify({ state: { tasks: [task] } });
  await page.addInitScript((text) => localStorage.setItem("swarm-task-storage", text), stored);
  robot.state.postureMs = 20_000;
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await store(page);
  await press(page, "Store");
  await expect.poll(() => robot.state.robot_status).toBe("LieDown");
  await page.goBack();
  await press(page, "Fleet Control");
  await expect(page.getByText("Gala")).toBeVisible();
  await expect(stopSlider(page)).toBeVisible();
  // The app must not change the Wi-Fi: that would end the robot's link.
  await press(page, "Fleet Control");
  await press(page, "Exit");
  await expect(page.getByRole("button", { name: "Control Center" })).toBeVisible();
  expect(phone.openSettings).toBeUndefined();
  await stop(page, robot);
});

test("a robot that is running a task keeps its stop slider when the login expires", async ({ page, robot, cloud }) => {
  // A busy machine may start the task late. So the app waits without a timeout, and the task lasts ten times as long.
  await page.addInitScript(() => (AbortSignal.timeout = () => new AbortController().signal));
  robot.change({ tempo: 0.1 });
  let expire = () => {};
  cloud.answer("GET /main/api/v1/users/me", () => new Promise((resolve) => (expire = () => resolve({ status: 401 }))));
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, /Control Center/);
  await page.getByRole("tab", { name: "Automations" }).click();
  await press(page, "Trigger Manually");
  await press(page, "OK");
  await expect(page.getByText("Task triggered")).toBeVisible();
  expire();
  await press(page, "OK");
  await expect(page).toHaveURL(/login/);
  await stop(page, robot);
  // Without a login, no other button would work.
  await expect(page.getByRole("alertdialog").getByRole("button")).toHaveText("Close");
  await press(page, "Close");
  await expect.poll(robot.listenerCount).toBe(0);
});

test("a dance that continues after a restart of the app has its stop slider again", async ({ page, robot }) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, /Control Center/);
  await press(page, "Try on Robot");
  await press(page, "OK");
  await expect.poll(() => robot.state.controller_sequence_state).toBe("running");
  await page.goto("/");
  await stop(page, robot);
});

test("while a robot stands up that was not told so by the app, every screen has a stop slider", async ({
  page,
  robot,
}) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await stop(page, robot);
  robot.change({ robot_status: "StandUp" });
  await expect(stopSlider(page)).toBeVisible();
  await stop(page, robot);
  await press(page, "Cancel");
  await press(page, "Me");
  await expect(page.getByText("Device Management")).toBeVisible();
  robot.change({ robot_status: "Walk" });
  await expect(stopSlider(page)).toBeHidden();
  robot.change({ robot_status: "StandUp" });
  await expect(stopSlider(page)).toBeVisible();
  robot.change({ robot_status: "Walk" });
  await expect(stopSlider(page)).toBeHidden();
});

test("a stop during a gap in the link reaches the robot when the link is back", async ({ page, robot }) => {
  await page.goto("/home");
  await expect(page.getByText("86%")).toBeVisible();
  await press(page, /Control Center/);
  await page.getByRole("tab", { name: "Automations" }).click();
  await press(page, "Trigger Manually");
  await press(page, "OK");
  await expect(page.getByText("Task triggered")).toBeVisible();
  robot.leave();
  await expect(page.getByText("Robot Connection Lost")).toBeVisible();
  await slideStop(page);
  robot.comeBack();
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
  await expect(page.getByText("Robot E-Stopped")).toBeVisible();
});
