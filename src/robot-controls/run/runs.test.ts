import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { stopRobot, useStops } from "../stop/stopRobot";
import { coverRun, endRuns, useRuns } from "./runs";
import { useCovering } from "./useCovering";

let robot: SimulatedRobot;
let covering: { current: boolean };
beforeEach(async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout"] });
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(useRobotStore.getState().robot.robotStatus).toBe("Walk"));
  covering = renderHook(useCovering).result;
});
afterEach(async () => {
  act(() => {
    link.disconnect();
    endRuns("onExit");
    useStops.setState({ isTold: false });
  });
  await vi.advanceTimersByTimeAsync(4_000);
  toastApi.close();
  robot.stop();
  vi.useRealTimers();
});

/** What the user sees. */
const shown = () => ({ run: covering.current, stopped: useStops.getState().isTold });
/** What the robot reports of a run; resolves once the app knows. */
async function report(run: "running" | "completed") {
  robot.change({ controller_sequence_state: run, current_state: "VideoMimic" });
  await act(() =>
    vi.waitFor(() => expect(useRobotStore.getState().robot.controllerSequenceState).toBe(run), { interval: 10 }),
  );
}
const stop = () => act(stopRobot);
function begin() {
  const run = { onStop: vi.fn(), onExit: vi.fn() };
  let end = () => {};
  act(() => void (end = coverRun(run)));
  return { ...run, end: () => act(end) };
}
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

test("what a stopped robot still reports of its run covers nothing; a new run does, and closes the dialog", async () => {
  const run = begin();
  await report("running");
  robot.answer("request_damping", () => {
    robot.change({ robot_status: "Damped" });
    robot.change({ controller_sequence_state: "running" });
    return {};
  });
  await stop();
  expect(run.onStop).toHaveBeenCalledOnce();
  expect(shown()).toEqual({ run: false, stopped: true });
  await pass(5_000);
  act(() => useStops.setState({ isTold: false }));
  expect(shown()).toEqual({ run: false, stopped: false });

  await stop();
  await report("completed");
  expect(shown()).toEqual({ run: false, stopped: true });
  await report("running");
  expect(shown()).toEqual({ run: true, stopped: false });
});

test("a robot that is stopped before it has reported the run does so afterwards", async () => {
  begin();
  await stop();
  await report("running");
  expect(shown()).toEqual({ run: false, stopped: true });
});

test("a stop ends the runs that go on when it is answered; each owner is told once", async () => {
  robot.answer("request_damping", { result: "success" }, { delayMs: 100 });
  const [over, long] = [begin(), begin()];
  const stopping = stopRobot();
  over.end();
  const late = begin();
  await act(() => stopping);
  expect([over, long, late].map(({ onStop }) => onStop.mock.calls.length)).toEqual([0, 1, 1]);
  expect(shown()).toEqual({ run: false, stopped: true });
});

test("two slides are one stop: once it is told, nothing more comes of them, no failure and no end of a run", async () => {
  const slides: Promise<boolean>[] = [];
  for (const [result, delayMs] of [["success", 100] as const, ["fail", 300] as const, ["success", 400] as const]) {
    robot.answer("request_damping", { result }, { delayMs });
    slides.push(stopRobot());
    await vi.waitFor(() => expect(robot.received).toHaveLength(slides.length), { interval: 5 });
  }
  await act(() => slides[0]);
  const next = begin();
  await act(() => Promise.all(slides));
  expect(next.onStop).not.toHaveBeenCalled();
  expect(shown()).toEqual({ run: true, stopped: false });
  expect(useToastStore.getState().toast?.title).toBe("E-Stop activated");
});

test("an exit ends the run for which it was asked, not the next one", async () => {
  const first = begin();
  const asked = useRuns.getState().runs;
  first.end();
  const next = begin();
  await report("running");
  act(() => endRuns("onExit", asked));
  expect([first, next].map(({ onExit }) => onExit.mock.calls.length)).toEqual([0, 0]);
  // Its owner is done before the robot is: the stop stays in reach.
  next.end();
  expect(shown()).toEqual({ run: true, stopped: false });
});

test("a run that goes on four seconds after the last exit is covered again", async () => {
  begin();
  await report("running");
  act(() => endRuns("onExit"));
  await pass(3_000);
  begin();
  act(() => endRuns("onExit"));
  await pass(3_900);
  expect(shown().run).toBe(false);
  await pass(200);
  expect(shown().run).toBe(true);
});
