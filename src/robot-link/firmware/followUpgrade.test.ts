import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useRobotStore } from "../useRobotStore";
import { followUpgrade } from "./followUpgrade";
import { type UpgradeStep, useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

const { getState, setState } = useFirmwareUpgradeStore;
const stage = () => [getState().step, getState().progress];

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["Date", "performance"] });
  useRobotStore.getState().report({ version: "1.0.0" });
  getState().resetStage();
});
afterEach(() => void vi.useRealTimers());

const of = (step: unknown, process?: unknown, version?: unknown) => ({ step, process, version });
test.each<[string, [UpgradeStep, number], object, number[]]>([
  ["a download goes on", [1, 10], of(1, 42, "HU_Q73_01-1.1.0"), [1, 42]],
  ["a download is complete", [1, 90], of(1, 100, "HU_Q73_01-1.1.0"), [1, 100]],
  ["what was downloaded is not newer", [1, 90], of(1, 100, "HU_Q73_01-1.0.0"), [0, 0]],
  ["nobody knows what was downloaded", [1, 90], of(1, 100), [0, 0]],
  ["an installation goes on", [2, 0], of(2, 30), [2, 30]],
  ["an installation is complete", [2, 99], of(2, 100), [3, 70]],
  ["the robot is back", [3, 96], {}, [0, 0]],
  ["an unknown step", [2, 50], of(7, 10), [2, 50]],
  ["a progress of the wrong type", [1, 10], of(1, "50"), [1, 0]],
])("%s", (_, [step, progress], reply, expected) => {
  getState().setStage(step, progress);
  followUpgrade(reply);
  expect(stage()).toEqual(expected);
});

test.each([
  ["HU_Q73_01-2.1.0", "2.1.0"],
  [" 2.1.0 ", "2.1.0"],
  ["2.1.0-", "2.1.0-"],
  [210, null],
])("the package %s is version %s", (name, version) => {
  followUpgrade(of(1, 50, name));
  expect(getState().pendingInstallVersion).toBe(version);
});

test("a complete download is not offered while the robot's own version is unknown", () => {
  useRobotStore.setState(({ robot }) => ({ robot: { ...robot, version: "" } }));
  followUpgrade(of(1, 100, "HU_Q73_01-1.1.0"));
  expect(stage()).toEqual([0, 0]);
});

/**
 * The app shows the installation from 5 seconds after the robot has accepted it. A robot that is still idle 15 seconds
 * later does not install. [1, 100] is a complete download, [2, 10] an installation, and [0, 0] no upgrade.
 */
test.each([
  ["installing", 3, of(2, 10), [1, 100]],
  ["installing", 6, of(2, 10), [2, 10]],
  ["idle", 10, of(0), [1, 100]],
  ["idle", 19, of(0), [1, 100]],
  ["idle", 25, of(0), [0, 0]],
])(
  "what the app shows if the robot reports %s %i seconds after it has accepted an installation",
  (_, seconds, reply, expected) => {
    setState({ step: 1, progress: 100, installDisplayReadyAt: performance.now() + 5_000 });
    vi.advanceTimersByTime(seconds * 1_000);
    followUpgrade(reply);
    expect(stage()).toEqual(expected);
  },
);

test('"idle" ends the upgrade at once if the installation was reported before', () => {
  setState({ step: 1, progress: 100, installDisplayReadyAt: performance.now() });
  followUpgrade(of(2, 10));
  followUpgrade(of(0));
  expect(stage()).toEqual([0, 0]);
});
