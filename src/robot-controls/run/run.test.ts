import { expect, test, vi } from "vitest";

import { createRunFollower } from "./createRunFollower";
import { endRuns, useRuns } from "./runs";

const idle = { isConnected: true, controllerSequenceState: "", currentState: "VideoMimic", robotStatus: "Walk" };
const running = { ...idle, controllerSequenceState: "running" };
const completed = { ...idle, controllerSequenceState: "completed" };
const damped = { robotStatus: "Damped" };
const nobody = { activeCount: 0, globalSuppressed: false };

type Step = "stop" | [robot: typeof idle, covers?: Partial<typeof nobody>];
test.each<[string, number, Step[]]>([
  ["an imitation that it covered", 1, [[running], [completed], [completed], [idle], [completed]]],
  ["one after the other", 2, [[running], [completed], [running], [completed]]],
  ["a dance", 0, [[{ ...running, currentState: "Menu" }], [{ ...completed, currentState: "Menu" }]]],
  [
    "a run of a screen",
    0,
    [
      [running, { activeCount: 1 }],
      [completed, { activeCount: 1 }],
    ],
  ],
  [
    "a run after its exit",
    0,
    [[running], [running, { globalSuppressed: true }], [completed, { globalSuppressed: true }]],
  ],
  ["a lost link", 0, [[running], [{ ...running, isConnected: false }], [completed]]],
  ["a robot that was stopped elsewhere", 0, [[running], [{ ...completed, ...damped }]]],
  ["its own stop, also when the robot stands again", 0, [[running], "stop", [running], [completed]]],
  ["a new run after its own stop", 1, [[running], "stop", [completed], [running], [completed]]],
])("told to walk again after %s: %i times", (_, times, story) => {
  const requestWalkMode = vi.fn();
  const follower = createRunFollower("", { requestWalkMode, releaseGlobalOverlay: () => {} });
  for (const step of story) {
    if (step === "stop") follower.handleStop();
    else follower.update(step[0], { ...nobody, ...step[1] });
  }
  expect(requestWalkMode).toHaveBeenCalledTimes(times);
});

test("the app-wide overlay stays away until four seconds after the last end of a run", () => {
  vi.useFakeTimers();
  const isAway = () => useRuns.getState().isEcho;
  endRuns();
  vi.advanceTimersByTime(3_000);
  endRuns();
  vi.advanceTimersByTime(3_900);
  expect(isAway()).toBe(true);
  vi.advanceTimersByTime(100);
  expect(isAway()).toBe(false);
});
