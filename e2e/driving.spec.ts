import { expect, type Page } from "@playwright/test";

import type { SimulatedRobot } from "../simulator/robot/robot";
import { press } from "./steps";
import { test } from "./test";
import { exitSlider, slide, slideKnob, stopSlider, touchScreen } from "./touchScreen";

test.use({ hasTouch: true });

/** The positions of two thumbs on the pads, and of a finger on the stop slider, at 1280 × 800. */
const left = (dx: number, dy: number) => ({ x: 225 + dx, y: 613 + dy, id: 1 });
const right = (dx: number, dy: number) => ({ x: 1056 + dx, y: 613 + dy, id: 2 });
const stopKnob = { x: 1006, y: 354, id: 3 };

async function openRemote(page: Page, { isOnConsole = false } = {}) {
  await page.goto("/home");
  // The battery level appears with the robot's first report.
  await expect(page.getByText("86%")).toBeVisible();
  if (isOnConsole) {
    await page.getByRole("button", { name: "Control Center" }).click();
    await expect(page.getByRole("tab", { name: "Library" })).toBeVisible();
  }
  await page.getByRole("button", { name: "Remote" }).click();
  await expect(page.getByText("Current Robot Status")).toBeVisible();
  return touchScreen(page);
}

/**
 * The velocities that the robot has received since the previous call, without repetitions. Each has three numbers:
 * forwards, to the left, and turning to the left.
 */
function moves({ received }: SimulatedRobot) {
  const texts = received
    .splice(0)
    .flatMap(({ title, data }) => (title === "request_set_walk_vel" ? [`${data.x} ${data.y} ${data.yaw}`] : []));
  return texts.filter((text, i) => text === "0 0 0" || text !== texts[i - 1]);
}

test("two thumbs drive at once, with the speeds that are saved on the robot", async ({ page, robot }) => {
  const touch = await openRemote(page);
  const heard = (velocity: string) => expect.poll(() => moves(robot).at(-1)).toBe(velocity);
  const knob = page.locator('img[src*="knob-resting"]').first();
  const rest = await knob.boundingBox();

  await touch("touchStart", left(0, -40));
  await heard("0.6 0 0");
  await touch("touchStart", left(0, -40), right(-120, 60));
  await heard("0.6 0 0.8");
  await touch("touchMove", left(30, 80), right(-120, 60));
  await heard("-1.4 0 0.8");
  await expect(page.getByText("0.8 m/s")).toBeVisible();
  await touch("touchEnd", right(-120, 60));
  await heard("-1.4 0 0");
  await expect(page.getByText("0.7 m/s")).toBeVisible();
  await touch("touchEnd");
  await heard("0 0 0");
  await expect.poll(() => knob.boundingBox()).toEqual(rest);

  await page.getByRole("button", { name: "Speed Mode", exact: true }).click();
  await page.getByRole("radio", { name: "Fixed Speed" }).click();
  await page.touchscreen.tap(789, 167);
  await expect(page.getByRole("status")).toHaveText("Speed settings saved");
  const kept = { speed_mode: "fixed", gear_speed_level: "low", fixed_speed: 0.9 };
  await expect.poll(() => robot.state.params.joystick_speed_param).toEqual(kept);
  await touch("touchStart", left(30, 0));
  await heard("0 -1.8 0");
});

test("however a touch ends or is covered, the robot is told exactly once to stand still", async ({ page, robot }) => {
  const touch = await openRemote(page, { isOnConsole: true });
  const setHidden = (isHidden: boolean) =>
    page.evaluate((hidden) => {
      Object.defineProperty(document, "hidden", { value: hidden, configurable: true });
      document.dispatchEvent(new Event("visibilitychange"));
    }, isHidden);
  const run = (state: string) => robot.change({ controller_sequence_state: state, current_state: "Menu" });
  const reopen = () => page.getByRole("button", { name: "Remote" }).click();
  const closeWithOtherThumb = async () => {
    const close = { x: 1200, y: 48, id: 2 };
    // A button that has just appeared ignores presses.
    await expect(page.getByRole("button", { name: "Close", exact: true })).not.toHaveCSS("pointer-events", "none");
    await touch("touchStart", left(0, -40), close);
    await touch("touchEnd", close);
  };
  const fallAndStandUp = async () => {
    robot.change({ robot_status: "Damped" });
    await page.waitForTimeout(1_500);
    robot.change({ robot_status: "Walk" });
    await page.waitForTimeout(1_500);
  };

  const ends: [name: string, end: () => unknown, goOn?: () => unknown][] = [
    ["lifted", () => touch("touchEnd")],
    ["cancelled", () => touch("touchCancel")],
    ["the window loses the focus", () => page.evaluate(() => window.dispatchEvent(new Event("blur")))],
    ["the tab is hidden", () => setHidden(true), () => setHidden(false)],
    ["the remote is closed", () => page.keyboard.press("Escape"), reopen],
    ["the other thumb closes the remote", closeWithOtherThumb, reopen],
    ["a run begins on the robot", () => run("running"), () => run("completed")],
    ["the robot is stopped with its gamepad, and made to stand up", fallAndStandUp],
    [
      "a fault dialog opens by itself",
      () => robot.fault({ display_level: "ERROR", active_faults: [{ name: "Knee" }] }),
      () => robot.fault({ event: "cleared" }),
    ],
    ["the screen is left", () => page.evaluate(() => history.back())],
  ];
  for (const [name, end, goOn] of ends) {
    await test.step(name, async () => {
      await expect(page.getByRole("button", { name: "Speed Mode", exact: true })).toBeVisible();
      moves(robot);
      await touch("touchStart", left(0, -40));
      await expect.poll(() => robot.state.velocity.x).toBe(0.6);
      await end();
      await expect.poll(() => robot.state.velocity.x).toBe(0);
      if (name !== "lifted" && name !== "cancelled") {
        // The finger still moves, but no longer drives.
        await touch("touchMove", left(100, 0));
        await touch("touchEnd");
      }
      await page.waitForTimeout(200);
      expect(moves(robot), name).toEqual(["0.6 0 0", "0 0 0"]);
      await goOn?.();
    });
  }
});

test("the stop slider works while a thumb drives; after a refused stop, the user sees the failure", async ({
  page,
  robot,
}) => {
  const touch = await openRemote(page);
  await touch("touchStart", left(0, -40));
  robot.answer("request_damping", { result: "fail" });
  await slide(touch, stopKnob, 230, left(0, -40));
  await expect(page.getByRole("status")).toHaveText("Failed to activate E-Stop. Please try again.");
  expect(moves(robot)).toEqual(["0.6 0 0", "0 0 0"]);
  robot.recover("request_damping");

  await slide(touch, stopKnob, 200, left(0, -40));
  await page.waitForTimeout(200);
  expect(robot.state.robot_status).toBe("Walk");
  // This slide is so quick that the browser reports only a single move.
  const end = { ...stopKnob, x: stopKnob.x + 230 };
  await touch("touchStart", stopKnob, left(0, -40));
  await touch("touchMove", end, left(0, -40));
  await touch("touchEnd", end);
  await page.getByRole("button", { name: "Release and Restart" }).click();
  await expect(page.getByText("Select the current robot startup method")).toBeVisible();
  expect(robot.state.robot_status).toBe("Damped");
  expect(moves(robot)).toEqual([]);
});

test("no finger can drive while a stop is unanswered", async ({ page, robot }) => {
  const touch = await openRemote(page);
  robot.answer("request_damping", { result: "fail" }, { delayMs: 1_500 });
  await slide(touch, stopKnob, 230);
  await touch("touchStart", left(0, -40));
  await touch("touchMove", left(0, -100));
  await expect(page.getByRole("status")).toHaveText("Failed to activate E-Stop. Please try again.");
  // This finger has touched the pad during the stop, so it must not drive now. Only a new touch may drive.
  await touch("touchMove", left(0, -60));
  await page.waitForTimeout(200);
  expect(moves(robot)).toEqual([]);
  await touch("touchEnd");
  await touch("touchStart", left(0, -40));
  await expect.poll(() => moves(robot)).toContain("0.6 0 0");
});

test("a run that another tablet has started gets the overlay; its exit slider and its stop slider end the run", async ({
  page,
  robot,
}) => {
  await page.goto("/home");
  const touch = await touchScreen(page);
  const title = page.getByText("Running on Robot");
  const imitate = () => robot.change({ controller_sequence_state: "running", current_state: "VideoMimic" });
  await expect(page.getByRole("button", { name: "Remote" })).toBeVisible();

  imitate();
  await expect(title).toBeVisible();
  // A slide next to the knob moves nothing, not even the page.
  await slide(touch, { x: 300, y: 48, id: 1 }, 600);
  robot.answer("request_interrupt_action_joystick", { result: "fail" });
  await slideKnob(touch, exitSlider(page), 280);
  await expect(page.getByRole("status")).toHaveText("Failed to interrupt and exit. Please try again.");
  robot.recover("request_interrupt_action_joystick");
  await slideKnob(touch, exitSlider(page), 280);
  await expect(title).toBeHidden();
  await expect.poll(() => robot.state.robot_status).toBe("Walk");

  // The robot reports the end of the run before it answers the stop.
  robot.answer("request_damping", { result: "success" }, { delayMs: 700 });
  imitate();
  await expect(title).toBeVisible();
  await slideKnob(touch, stopSlider(page), 200);
  robot.change({ controller_sequence_state: "completed" });
  const stopped = page.getByText("Robot E-Stopped");
  await expect(stopped).toBeVisible();
  await expect(title).toBeHidden();
  await page.waitForTimeout(500);
  expect(robot.received.map(({ title }) => title)).not.toContain("request_set_walk_mode");

  // Another run starts: the dialog must not cover its stop slider.
  robot.change({ robot_status: "Walk" });
  imitate();
  await expect(title).toBeVisible();
  await expect(stopped).toBeHidden();
  // This robot still reports the run after it was stopped.
  robot.answer("request_damping", () => {
    robot.change({ robot_status: "Damped" });
    imitate();
    return {};
  });
  await slideKnob(touch, stopSlider(page), 200);
  await page.getByRole("button", { name: "Cancel" }).click();
  await page.waitForTimeout(1_200);
  await expect(title).toBeHidden();
});

test("a run continues when the login expires: its stop slider is above the sign-in screen, and the link ends after the stop", async ({
  page,
  robot,
  cloud,
}) => {
  cloud.answer("GET /main/api/v1/users/me", { status: 401 });
  robot.change({ controller_sequence_state: "running", current_state: "VideoMimic" });
  await page.goto("/home");
  const title = page.getByText("Running on Robot");
  await expect(title).toBeVisible();
  await page.getByRole("button", { name: "OK" }).click();
  await expect(page).toHaveURL(/login/);
  robot.drop();
  await expect(title).toBeHidden();
  await expect(title).toBeVisible();
  await slideKnob(await touchScreen(page), stopSlider(page), 200);
  await expect.poll(() => robot.state.robot_status).toBe("Damped");
  await expect.poll(robot.listenerCount).toBe(0);
});

test("a gamepad is paired, and then its signal and battery are shown; pairing can't be cancelled", async ({
  page,
  robot,
}) => {
  await page.goto("/home");
  await press(page, "Physical Controller Status");
  await press(page, "Connect >");
  await press(page, "OK");
  await press(page, "Cancel");
  await expect(page.getByRole("button", { name: "Pairing" })).toBeVisible();
  await expect(page.getByRole("status")).toHaveText("Paired successfully");
  await expect(page.getByText("Gamepad Connection")).toBeHidden();

  robot.change({ joysticksignal: "4", joystickbattery: "1" });
  await press(page, "Physical Controller Status");
  await expect(page.getByRole("alertdialog")).toContainText(/81%~100%.*21%~40%/);
});
