import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFlow, pause, type Step } from "@/core/flow";

import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { uncheckedApi, link, robotApi } from "./link";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(link.getIsConnected()).toBe(true));
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

test("when ten long jobs are left in the middle, only their undo commands reach the robot", async () => {
  for (const title of ["request_enter_teaching", "request_playback_trajectory", "request_stop_teaching"])
    robot.answer(title, { result: "success" }, { delayMs: 20 });
  async function replay(step: Step, name: string) {
    await step(uncheckedApi.requestEnterTeaching());
    step.atEnd(() => uncheckedApi.requestExitTeaching());
    for (;;) await step(uncheckedApi.requestPlaybackTrajectory(name));
  }
  const jobs = Array.from({ length: 10 }, () => createFlow());
  for (const [i, job] of jobs.entries()) {
    job.run(replay, `${i}.csv`);
    await pause(5);
  }
  await vi.waitFor(() => expect(robot.received.filter(({ data }) => data.filename === "9.csv")[1]).toBeDefined());

  for (const job of jobs) job.stop();
  await pause(50);
  const titles = robot.received.map(({ title }) => title);
  const firstUndo = titles.indexOf("request_stop_teaching");
  expect(titles.slice(firstUndo)).toEqual(Array(10).fill("request_stop_teaching"));
  await pause(100);
  expect(robot.received).toHaveLength(titles.length);
});

test("two runs in a row each get their own result, even if the first result is late", async () => {
  robot.answer("request_action_sync", undefined);
  const results: string[] = [];
  const run = createFlow();
  async function perform(step: Step, name: string) {
    const { data } = await step(uncheckedApi.boundTo(step).requestActionSync({ name, music: "" }));
    results.push(`${name}: ${data.result}`);
  }
  run.run(perform, "first");
  run.run(perform, "second");
  await vi.waitFor(() => expect(robot.frames).toHaveLength(2));
  const [first, second] = robot.frames.map((frame) => JSON.parse(frame).guid as string);
  robot.say("result_action_sync", { result: "interrupted" }, first);
  robot.say("result_action_sync", { result: "success" }, second);
  await vi.waitFor(() => expect(results).toEqual(["second: success"]));
});

test("a flow that has just ended sends nothing more to the robot", async () => {
  const flow = createFlow();
  flow.run(async (step) => {
    const commands = uncheckedApi.boundTo(step);
    flow.stop();
    commands.setWalkVelocity(1, 0, 0);
    await step(commands.requestStandup());
  });
  await robotApi.requestGetRobotStatus();
  expect(robot.received.map(({ title }) => title)).toEqual(["request_get_robot_status"]);
});
