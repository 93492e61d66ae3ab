import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFlow, type Step } from "@/core/flow";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { takeRobot } from "../activity/takeRobot";
import { useActivity } from "../activity/useActivity";
import { stopRobot } from "../stop/stopRobot";
import { useStops } from "../stop/stops";
import { exitRun, useIsCoveredByRun } from "./runs";

let robot: SimulatedRobot;
let covering: { current: boolean };
beforeEach(async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout"] });
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
  covering = renderHook(useIsCoveredByRun).result;
});
afterEach(async () => {
  act(() => {
    link.disconnect();
    useActivity.getState().hold?.end("over");
    useStops.setState({ isDialogOpen: false });
  });
  await vi.advanceTimersByTimeAsync(4_000);
  toastApi.close();
  robot.stop();
  vi.useRealTimers();
});

/** Whether the user sees the overlay of a run, and the dialog "Robot E-Stopped". */
const shown = () => ({ run: covering.current, stopped: useStops.getState().isDialogOpen });
/** Makes the robot report a run. Resolves when the app has received the report. */
async function report(run: "running" | "completed") {
  robot.change({ controller_sequence_state: run, current_state: "VideoMimic" });
  await act(() => vi.waitFor(() => expect(robotNow().controllerSequenceState).toBe(run), { interval: 10 }));
}
const stop = () => act(stopRobot);
/** The robot confirms an exit, but continues. */
function goOn(delayMs = 0) {
  for (const title of ["request_interrupt_action_joystick", "request_workflow_stop"])
    robot.answer(title, {}, { delayMs });
}
async function begin() {
  const onEnd = vi.fn();
  const flow = createFlow();
  const job = async (step: Step) => {
    const hold = await step(takeRobot(step, { onEnd }));
    hold.cover();
    await step(new Promise(() => {}));
  };
  act(() => flow.run(job));
  await act(() => until(useActivity, ({ run }) => !!run));
  return { onEnd, end: () => act(flow.stop) };
}
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

test("a run that a stopped robot still reports does not cover the app; a new run does, and closes the dialog", async () => {
  const run = await begin();
  await report("running");
  robot.answer("request_damping", () => {
    robot.change({ robot_status: "Damped" });
    robot.change({ controller_sequence_state: "running" });
    return {};
  });
  await stop();
  expect(run.onEnd).toHaveBeenCalledOnce();
  expect(shown()).toEqual({ run: false, stopped: true });
  await pass(5_000);
  act(() => useStops.setState({ isDialogOpen: false }));
  expect(shown()).toEqual({ run: false, stopped: false });

  await stop();
  await report("completed");
  expect(shown()).toEqual({ run: false, stopped: true });
  robot.change({ robot_status: "MotionEdit" });
  await report("running");
  expect(shown()).toEqual({ run: true, stopped: false });
});

test("a run that the robot reports only after its stop does not cover the app", async () => {
  await begin();
  await stop();
  await report("running");
  expect(shown()).toEqual({ run: false, stopped: true });
});

test("several stops in a row are reported once: after a success, the user sees no failure", async () => {
  const slides: Promise<void>[] = [];
  for (const [result, delayMs] of [["success", 100] as const, ["fail", 300] as const, ["success", 400] as const]) {
    robot.answer("request_damping", { result }, { delayMs });
    slides.push(stopRobot());
    await vi.waitFor(() => expect(robot.received).toHaveLength(4 * slides.length), { interval: 5 });
  }
  await act(() => Promise.all(slides));
  expect(shown()).toEqual({ run: false, stopped: true });
  expect(useToastStore.getState().toast?.title).toBe("E-Stop activated");
});

test("an exit ends the run that it was meant for, not the next one", async () => {
  const first = await begin();
  goOn(300);
  const exiting = exitRun();
  first.end();
  await report("running");
  await act(() => exiting);
  await pass(4_000);
  expect(shown()).toEqual({ run: true, stopped: false });
});

test("if the answer to a stop is lost, the robot's report shows that it was stopped", async () => {
  robot.answer("request_damping", () => void robot.change({ robot_status: "Damped" }));
  const stopping = stopRobot();
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped"), { interval: 10 });
  await pass(10_000);
  await act(() => stopping);
  expect(shown().stopped).toBe(true);
});

test("if the answer to an exit is lost, the robot's reports show whether it has obeyed", async () => {
  for (const title of ["request_interrupt_action_joystick", "request_workflow_stop"]) robot.answer(title, undefined);
  for (const hasObeyed of [false, true]) {
    await report("running");
    const exiting = exitRun();
    if (hasObeyed) await report("completed");
    await pass(5_000);
    expect(await exiting).toBe(hasObeyed);
  }
});

test("a run that still continues four seconds after the latest exit covers the app again", async () => {
  goOn();
  await begin();
  await report("running");
  await act(exitRun);
  await pass(3_000);
  await begin();
  await act(exitRun);
  await pass(3_900);
  expect(shown().run).toBe(false);
  await pass(200);
  expect(shown().run).toBe(true);
});
