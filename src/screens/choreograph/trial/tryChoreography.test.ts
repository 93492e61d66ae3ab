import { afterEach, beforeAll, expect, test, vi } from "vitest";

import { endings, type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { files } from "@/platform/files";
import { useRobotStore } from "@/robot-link";

import { ownAddress } from "../../../../vitest.cloud";
import type { ActionTrackItem, MusicItem } from "../tracks/track";
import { cancelTrial, showTrialFailure, tryChoreography, useTrial } from "./tryChoreography";

const LIST = "GET /content/api/v1/mimic-dance/list";
let simulated: Simulated;
beforeAll(async () => {
  simulated = await startSimulated();
  await files.write("file:///documents/song.mp3", "sound");
  return simulated.stop;
});
afterEach(async () => {
  const { robot } = simulated;
  window.dispatchEvent(new Event("focus"));
  for (const title of ["request_action_sync", "request_get_action_library_status"]) robot.recover(title);
  robot.files.recover("PUT /:path*");
  simulated.cloud.recover(LIST);
  robot.change({ robot_status: "Walk", controller_sequence_state: "", tempo: 10 });
  await until(useTrial, ({ isBusy }) => !isBusy);
  showTrialFailure();
  toastApi.close();
  await until(useRobotStore, (state) => state.robot.robotStatus === "Walk");
  simulated.told();
});

const actions = (["official", "library"] as const).map((origin, i): ActionTrackItem => {
  const title = ["wave", "bow"][i]!;
  return { id: title, title, duration: "00:04", type: "mp4", videoUri: title, material: { kind: "action", origin } };
});
const song = { id: "song", name: "Song.mp3", uri: "file:///documents/song.mp3", duration: 8 };
const draft = (music: MusicItem[] = [song, song]) => ({ music, actions });
const ended = () => until(useTrial, ({ isBusy }) => !isBusy);
const textNow = () => useTrial.getState().failure?.text;
const sent = () => simulated.told().filter((command) => command.startsWith("action_sync"));

test("the robot gets names and songs, and its report ends the trial; a second trial can't start meanwhile", async () => {
  tryChoreography(draft());
  tryChoreography(draft([]));
  await ended();
  expect(sent()).toEqual(["action_sync wave,bow song.mp3,song_2.mp3"]);
  expect([toastNow(), textNow()]).toEqual(["Robot finished the Try on Robot", undefined]);
  // After the trial, the robot is back in its walk mode, so that the user can drive it.
  await vi.waitFor(() => expect(simulated.robot.state.robot_status).toBe("Walk"));
});

test("official actions can be tried without internet", async () => {
  simulated.cloud.answer(LIST, undefined);
  tryChoreography({ music: [song], actions: actions.slice(0, 1) });
  await ended();
  expect([sent(), textNow()]).toEqual([["action_sync wave song.mp3"], undefined]);
});

test.each<[string, (simulated: Simulated) => void, string]>([
  [
    "lies on the ground",
    ({ robot }) => robot.change({ robot_status: "Damped" }),
    "Robot must be in walking mode or menu mode to execute.",
  ],
  [
    "refuses",
    ({ robot }) => robot.answer("request_action_sync", { result: "fail", message: "Too hot" }),
    "Try on Robot failed to send: Too hot",
  ],
  [
    "reports an empty result",
    ({ robot }) => robot.answer("request_action_sync", { result: "" }),
    "Try on Robot failed to send: result=",
  ],
  [
    "accepts no files",
    ({ robot }) => robot.files.answer("PUT /:path*", { status: 507 }),
    "Audio upload failed. Please try again.",
  ],
  [
    "cannot get the user's imitations",
    ({ cloud }) => cloud.answer(LIST, { status: 500 }),
    "Failed to sync video imitation actions. Check the device connection and try again.",
  ],
])("the message if the robot %s", async (_, misbehave, text) => {
  misbehave(simulated);
  await until(useRobotStore, (state) => state.robot.robotStatus === simulated.robot.state.robot_status);
  tryChoreography(draft());
  await ended();
  expect([textNow(), toastNow()]).toEqual([text, undefined]);
});

test("if the robot is stopped while the app checks its state, it is not told to dance", async () => {
  const { robot } = simulated;
  const stopByHand = () => {
    robot.change({ robot_status: "Damped" });
    return { result: "success" };
  };
  robot.answer("request_get_action_library_status", stopByHand, { delayMs: 400 });
  tryChoreography(draft([]));
  await ended();
  await pause(300);
  expect([sent(), toastNow(), textNow()]).toEqual([[], "Robot E-Stopped", undefined]);
});

test.each([
  ["closes the editor", cancelTrial, undefined],
  ["looks at a notification", () => window.dispatchEvent(new Event("blur")), "Run canceled"],
])("if the user %s while the app checks the robot's state, the result is not shown", async (_, leave, toast) => {
  simulated.robot.answer("request_get_action_library_status", { result: "fail" }, { delayMs: 50 });
  tryChoreography(draft());
  leave();
  await pause(200);
  expect([toastNow(), textNow()]).toEqual([toast, undefined]);
});

test.each<[string, () => unknown, string | undefined]>([
  ["leaving the editor", cancelTrial, undefined],
  ["a stop", endings.stop, undefined],
  ["a lost link", () => endings.drop(simulated.robot), "Try on Robot failed to send. Check the device connection."],
])("%s while songs are copied: the robot is not told to dance", async (_, end, text) => {
  const { robot } = simulated;
  let isCopying = false;
  robot.files.answer("PUT /:path*", async () => {
    isCopying = true;
    await pause(300);
    return { status: 201 };
  });
  tryChoreography(draft());
  await vi.waitFor(() => expect(isCopying).toBe(true), { interval: 5 });
  await end();
  await pause(800);
  expect([sent(), useTrial.getState().isBusy, textNow()]).toEqual([[], false, text]);
});

test("a robot that continues to dance after a lost link reports the result later", async () => {
  const { robot } = simulated;
  robot.change({ tempo: 4 });
  tryChoreography(draft([]));
  await vi.waitFor(() => expect(robot.state.controller_sequence_state).toBe("running"), { interval: 5 });
  await endings.drop(robot);
  expect([useTrial.getState().isBusy, textNow()]).toEqual([false, undefined]);
  await vi.waitFor(() => expect(toastNow()).toBe("Robot finished the Try on Robot"));
});

test("if the user exits a dance that has continued after a lost link, no failure is shown", async () => {
  const { robot } = simulated;
  robot.change({ tempo: 1, endAfterExit: "atOnce" });
  tryChoreography(draft([]));
  await vi.waitFor(() => expect(robot.state.controller_sequence_state).toBe("running"), { interval: 5 });
  await endings.drop(robot);
  await endings.exit();
  await pause(500);
  expect([toastNow(), textNow()]).toEqual([undefined, undefined]);
});

test("a trial that is cancelled during a slow download does not delay the next one", async () => {
  const { cloud, robot } = simulated;
  const file = "GET /content/files/:key/:name";
  cloud.answer(file, () => new Promise(() => {}));
  tryChoreography(draft([{ ...song, uri: `http://${ownAddress}:7100/content/files/1/slow.mp3` }]));
  await vi.waitFor(() => expect(cloud.received.at(-1)?.path).toMatch("slow.mp3"));
  cancelTrial();
  tryChoreography(draft([]));
  const told = () => robot.received.map(({ title }) => title);
  await vi.waitFor(() => expect(told()).toContain("request_action_sync"));
  await ended();
  cloud.recover(file);
});
