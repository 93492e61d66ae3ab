import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { usePendingDanceFilter } from "@/content/pendingDanceFilter";
import { endings, type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isTaughtHere } from "@/robot-controls/activity/taughtRobot";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { useStops } from "@/robot-controls/stop/stops";
import { useMoving, endLinkAtRest } from "@/robot-link/linkEnd";
import { hasReported, robotApi, useRobotStore } from "@/robot-link";

import { router } from "../../../vitest.router";
import { useTeaching } from "./useTeaching";

let simulated: Simulated;
beforeAll(async () => {
  simulated = await startSimulated();
  return simulated.stop;
});
beforeEach(async () => {
  const { robot, told } = simulated;
  for (const frame of robot.frames.splice(0)) robot.recover(JSON.parse(frame).title);
  robot.change({
    robot_status: "Walk",
    controller_sequence_state: "completed",
    tempo: 10,
    postureMs: 50,
    leavesTeaching: false,
  });
  await reported("Walk");
  useStops.setState({ isDialogOpen: false });
  router.back.mockClear();
  toastApi.close();
  told();
});
afterEach(() => vi.useRealTimers());

const reported = (wanted: string) => until(useRobotStore, ({ robot }) => robot.robotStatus === wanted);
const status = (wanted: string) => vi.waitFor(() => expect(simulated.robot.state.robot_status).toBe(wanted));
const toast = (text: string) => vi.waitFor(() => expect(toastNow()).toBe(text), { interval: 5, timeout: 10_000 });
const hasStopSlider = () => useMoving.getState().isMoving;

function open() {
  const { result, unmount } = renderHook(useTeaching);
  const answer = async () => {
    await vi.waitFor(() => expect(result.current.confirmDialog).toBeTruthy());
    act(() => result.current.confirmDialog!.props.onConfirm());
  };
  const phase = (wanted: string) => vi.waitFor(() => expect(result.current.phase).toBe(wanted));
  return { now: () => result.current, answer, phase, leave: unmount };
}

/** A recording with this number of keyframes, which has not ended yet. */
async function begun(keyframes: number) {
  const teaching = open();
  act(teaching.now().start);
  await teaching.phase("teaching");
  // The robot's answer comes first. Until its report, the app would take its earlier state for the current one.
  await reported("Teaching");
  for (let i = 0; i < keyframes; i++) await robotApi.requestRecordKeyframe();
  return teaching;
}
/** A finished recording with two keyframes, which lasts five seconds. */
async function taught() {
  const teaching = await begun(2);
  act(() => teaching.now().finish(["0.00", "1.00", "3.00", "5.00"]));
  await teaching.answer();
  await teaching.phase("finished");
  await reported(simulated.robot.state.leavesTeaching ? "Walk" : "Teaching");
  return teaching;
}
async function tried() {
  const teaching = await taught();
  act(teaching.now().tryOnRobot);
  await teaching.answer();
  return teaching;
}

test.each([
  ["stays in teaching mode", false, ["playback_trajectory temp_teach.csv"]],
  ["leaves that mode by itself", true, ["enter_teaching", "playback_trajectory temp_teach.csv"]],
])("teaching, trying and exporting, with a robot that %s", async (_, leavesTeaching, trial) => {
  const { robot, cloud, told } = simulated;
  robot.change({ leavesTeaching });
  const teaching = await taught();
  expect(told()).toEqual([
    "start_teaching temp_teach.csv",
    "record_keyframe",
    "record_keyframe",
    "end_recording temp_teach.csv 0.00,1.00,3.00,5.00",
  ]);

  act(teaching.now().tryOnRobot);
  await teaching.answer();
  await toast("Try on Robot completed");
  expect(told()).toEqual(trial);

  act(() => teaching.now().store(`Wave${leavesTeaching}`));
  await vi.waitFor(() => expect(router.back).toHaveBeenCalledOnce());
  expect(usePendingDanceFilter.getState().pending).toBe("manual");
  const work = [...cloud.content.works].find(({ name }) => name === `Wave${leavesTeaching}`);
  const recording = robot.files.files.get("/imptdata/teaching_playback/temp_teach.csv")!;
  expect([work?.duration, work?.files.get("temp_teach.csv")?.read()]).toEqual([5, recording]);
  teaching.leave();
  await status("Walk");
  expect(told()).toEqual(["stop_teaching"]);
});

test.each([
  ["10", "Walk", /battery is low/],
  ["11", "LieDown", /hasn't started/],
])("with %s %% in %s, the user is told the reason, and no command is sent", async (battery, robot_status, text) => {
  const { robot, told } = simulated;
  robot.change({ battery, robot_status });
  await until(useRobotStore, (state) => state.robot.battery === battery && state.robot.robotStatus === robot_status);
  const teaching = open();
  act(teaching.now().start);
  await vi.waitFor(() => expect(teaching.now().confirmDialog?.props.content).toMatch(text));
  expect(told()).toEqual([]);
  robot.change({ battery: "86" });
});

test.each(["stop", "exit", "drop", "leave"] as const)(
  "after a %s while the robot gets ready, it does not play the recording",
  async (how) => {
    const { robot, told } = simulated;
    robot.change({ leavesTeaching: true, postureMs: 150 });
    // The robot reaches the teaching mode before it answers the stop or the exit.
    for (const title of ["request_damping", "request_interrupt_action_joystick"]) robot.manner(title, { delayMs: 400 });
    robot.answer("request_damping", { result: "success" }, { delayMs: 400 });
    const teaching = await tried();
    await vi.waitFor(() => expect(told()).toContain("enter_teaching"), { interval: 5 });
    if (how === "leave") teaching.leave();
    else await endings[how](robot);
    await pause(600);
    expect(told().filter((command) => command.startsWith("playback"))).toEqual([]);
    expect(useActivity.getState().run).toBeUndefined();
    if (how !== "leave") teaching.leave();
    if (how !== "stop") await status("Walk");
  },
);

test("without the link, the robot plays on, and every screen has a stop slider until it has left the teaching mode", async () => {
  const { robot, told } = simulated;
  // At this tempo, the recording lasts until the link is back.
  robot.change({ tempo: 1 });
  const teaching = await tried();
  await vi.waitFor(() => expect(robot.state.controller_sequence_state).toBe("running"), { interval: 5 });
  const before = toastNow();
  await endings.drop(robot);
  expect([robot.state.controller_sequence_state, toastNow()]).toEqual(["running", before]);
  told();
  robot.answer("request_stop_teaching", { result: "fail", message: "Robot is busy" });
  teaching.leave();
  await vi.waitFor(() => expect(told()).toEqual(["stop_teaching"]));
  await pause(300);
  expect(hasStopSlider()).toBe(true);
  robot.change({ robot_status: "Walk" });
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false));
});

test("after a long gap in the link, the recording continues without a question", async () => {
  const { robot, told } = simulated;
  vi.useFakeTimers({ toFake: ["Date"] });
  const teaching = await begun(1);
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  vi.advanceTimersByTime(20_000);
  robot.comeBack();
  await until(useRobotStore, hasReported);
  told();
  act(() => teaching.now().finish(["0.00", "1.00", "3.00"]));
  await teaching.answer();
  await teaching.phase("finished");
  expect(told()).toEqual(["end_recording temp_teach.csv 0.00,1.00,3.00"]);
  teaching.leave();
  await status("Walk");
});

test("if the robot refuses to end the recording, the user can finish it again", async () => {
  const { robot } = simulated;
  const teaching = await begun(1);
  const finish = async () => {
    act(() => teaching.now().finish(["0.00", "1.00", "3.00"]));
    await teaching.answer();
  };
  robot.answer("request_end_recording", { result: "fail" });
  await finish();
  await toast("Failed to finish recording");
  expect(teaching.now()).toMatchObject({ phase: "teaching", isEnding: false });
  robot.recover("request_end_recording");
  await finish();
  await teaching.phase("finished");
  teaching.leave();
  await status("Walk");
});

test("if the user confirms the end of a recording during a stop, the robot is not told, since it might stand up", async () => {
  const { robot, told } = simulated;
  const teaching = await begun(1);
  act(() => teaching.now().finish(["0.00", "1.00", "3.00"]));
  await vi.waitFor(() => expect(teaching.now().confirmDialog).toBeTruthy());
  robot.manner("request_damping", { delayMs: 200 });
  const stop = endings.stop();
  await teaching.answer();
  await act(() => stop);
  await pause(300);
  expect(told().join()).not.toMatch("end_recording");
  teaching.leave();
});

test("if two buttons are pressed at once, the second dialog replaces the first one, and nothing stays blocked", async () => {
  const teaching = await begun(0);
  act(() => {
    teaching.now().finish(["0.00", "1.00", "3.00"]);
    teaching.now().leave();
  });
  expect(teaching.now().confirmDialog?.props.title).toBe("Discard your changes?");
  act(() => teaching.now().confirmDialog!.props.onCancel());
  await vi.waitFor(() => expect(teaching.now()).toMatchObject({ isEnding: false, isLeaving: false }));
  expect(simulated.told().join()).not.toMatch("end_recording");
  teaching.leave();
  await status("Walk");
});

test("once another tablet teaches the robot, neither leaving nor exporting ends that", async () => {
  const { robot, told } = simulated;
  robot.change({ leavesTeaching: true });
  const teaching = await taught();
  await vi.waitFor(() => expect(isTaughtHere()).toBe(false));
  robot.change({ robot_status: "Teaching" });
  await reported("Teaching");
  told();
  act(() => teaching.now().store("Before another tablet"));
  await vi.waitFor(() => expect(router.back).toHaveBeenCalledOnce());
  teaching.leave();
  await pause(300);
  expect([told(), robot.state.robot_status]).toEqual([[], "Teaching"]);
});

test("if the robot refuses to start, it may be entering the mode for another tablet, and leaving the screen does not end that", async () => {
  const { robot, told } = simulated;
  robot.answer("request_start_teaching", { result: "fail", message: "Interrupted" });
  const teaching = open();
  act(teaching.now().start);
  await toast("Interrupted");
  robot.change({ robot_status: "Teaching" });
  await reported("Teaching");
  told();
  teaching.leave();
  await pause(1_300);
  expect(told()).toEqual([]);
});

test("after a stop while an earlier teaching is still ending, the next one does not start", async () => {
  const { robot, told } = simulated;
  robot.change({ postureMs: 300 });
  const last = open();
  act(last.now().start);
  await vi.waitFor(() => expect(told()).toHaveLength(1), { interval: 5 });
  last.leave();
  const teaching = open();
  act(teaching.now().start);
  await endings.stop();
  await pause(700);
  expect(told().filter((command) => command.startsWith("start"))).toEqual([]);
  expect(teaching.now()).toMatchObject({ phase: "idle", isStarting: false });
  teaching.leave();
});

test("if the user leaves before the robot has started, it leaves the teaching mode again, and there is a stop slider", async () => {
  const { robot, told } = simulated;
  robot.change({ postureMs: 200 });
  const teaching = open();
  act(teaching.now().start);
  await vi.waitFor(() => expect(told()).toHaveLength(1), { interval: 5 });
  act(teaching.now().leave);
  expect(router.back).toHaveBeenCalledOnce();
  teaching.leave();
  expect(hasStopSlider()).toBe(true);
  await status("Teaching");
  await status("Walk");
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false));
  expect([told(), toastNow()]).toEqual([["stop_teaching"], undefined]);
});

test("if the robot is stopped while the final question before a trial is open, it gets no command", async () => {
  const { robot, told } = simulated;
  const teaching = await taught();
  told();
  act(teaching.now().tryOnRobot);
  await vi.waitFor(() => expect(teaching.now().confirmDialog?.props.title).toBe("Send to the robot?"));
  robot.change({ robot_status: "Damped" });
  await reported("Damped");
  await teaching.answer();
  await vi.waitFor(() => expect(teaching.now().confirmDialog?.props.content).toMatch(/hasn't started/));
  expect(told()).toEqual([]);
  teaching.leave();
});

test("an export replaces an earlier work of the same name only if the user confirms that", async () => {
  const teaching = await taught();
  act(() => teaching.now().store("PourTea"));
  await teaching.answer();
  await toast("Exported successfully");
  expect([...simulated.cloud.content.works].find(({ name }) => name === "PourTea")?.duration).toBe(5);
  teaching.leave();
  await status("Walk");
});

test.each(["stored", "left"])(
  "a robot that was stopped, but has not reported it yet, is not moved when its teaching is %s",
  async (how) => {
    const { robot, told } = simulated;
    const teaching = await taught();
    robot.change({ reports: "nothing" });
    await endings.stop();
    told();
    if (how === "stored") {
      act(() => teaching.now().store("Nod"));
      await toast("Exported successfully");
    } else teaching.leave();
    await pause(1_200);
    robot.change({ reports: "all" });
    if (how === "stored") await vi.waitFor(() => expect(router.back).toHaveBeenCalledOnce());
    teaching.leave();
    await pause(1_500);
    expect(told()).toEqual([]);
  },
);

test("if the link is lost at the start, there is a stop slider, and the robot leaves the teaching mode again", async () => {
  const { robot, told } = simulated;
  robot.change({ postureMs: 200 });
  const teaching = open();
  act(teaching.now().start);
  await vi.waitFor(() => expect(told()).toHaveLength(1), { interval: 5 });
  await act(() => endings.drop(robot));
  await toast("Failed to start teaching");
  expect(teaching.now().isStarting).toBe(false);
  expect(teaching.now().phase).not.toBe("teaching");
  expect(hasStopSlider()).toBe(true);
  teaching.leave();
  // The robot must not wait longer: the user may still hold its arms, and would not expect them to move.
  await vi.waitFor(() => expect(robot.state.robot_status).toBe("Walk"), { timeout: 4_000 });
  expect(told()).toEqual(["stop_teaching"]);
});

test("a new teaching waits until the robot has left the mode of the previous one", async () => {
  const { robot, told } = simulated;
  robot.change({ postureMs: 200 });
  const last = open();
  act(last.now().start);
  await vi.waitFor(() => expect(told()).toHaveLength(1), { interval: 5 });
  last.leave();
  const teaching = await begun(0);
  expect([told(), robot.state.robot_status]).toEqual([["stop_teaching", "start_teaching temp_teach.csv"], "Teaching"]);
  teaching.leave();
  await status("Walk");
});

test("if the robot refuses to leave the teaching mode, the user can leave, and the robot is told again", async () => {
  const { robot, told } = simulated;
  const teaching = await taught();
  robot.answer("request_stop_teaching", { result: "fail", message: "Not now" });
  act(teaching.now().leave);
  await teaching.answer();
  await toast("Not now");
  expect(router.back).toHaveBeenCalledOnce();
  robot.recover("request_stop_teaching");
  told();
  teaching.leave();
  await status("Walk");
  expect(told()).toEqual(["stop_teaching"]);
});

test("if the login ends while the robot is taught, the link is kept until the robot walks again", async () => {
  const { told } = simulated;
  const teaching = await begun(0);
  endLinkAtRest();
  teaching.leave();
  await until(useRobotStore, ({ robot }) => !robot.isConnected);
  expect([told(), simulated.robot.state.robot_status]).toEqual([
    ["start_teaching temp_teach.csv", "stop_teaching"],
    "Walk",
  ]);
});
