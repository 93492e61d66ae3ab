import { expect, test, vi } from "vitest";

import { createRunFollower } from "./createRunFollower";

const idle = { isConnected: true, controllerSequenceState: "", currentState: "VideoMimic", robotStatus: "Walk" };
const running = { ...idle, controllerSequenceState: "running" };
const completed = { ...idle, controllerSequenceState: "completed" };

type Step = "stop" | [robot: typeof idle, isOwned?: boolean];
test.each<[string, number, Step[]]>([
  ["an imitation", 1, [[running], [completed], [completed], [idle], [completed]]],
  ["one after the other", 2, [[running], [completed], [running], [completed]]],
  ["a dance", 0, [[{ ...running, currentState: "Menu" }], [{ ...completed, currentState: "Menu" }]]],
  ["a run that has an owner", 0, [[running, true], [completed, true], [idle]]],
  ["a run whose owner has left it", 1, [[running, true], [running], [completed]]],
  ["a run after its exit", 0, [[running], [running, true], [completed, true]]],
  ["a lost link", 0, [[running], [{ ...running, isConnected: false }], [completed]]],
  ["a robot that was stopped elsewhere", 0, [[running], [{ ...completed, robotStatus: "Damped" }]]],
  ["a stop, also when the robot stands again", 0, [[running], "stop", [running], [completed]]],
  ["a new run after a stop", 1, [[running], "stop", [completed], [running], [completed]]],
])("told to walk again after %s: %i times", (_, times, story) => {
  const requestWalkMode = vi.fn();
  const follow = createRunFollower("", requestWalkMode);
  let stops = 0;
  for (const step of story) {
    if (step === "stop") stops++;
    else follow(step[0], { isOwned: step[1] ?? false, stops });
  }
  expect(requestWalkMode).toHaveBeenCalledTimes(times);
});
