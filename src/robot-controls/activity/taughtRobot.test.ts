import { expect, test, vi } from "vitest";

import { deviceStorage } from "@/platform/deviceStorage";
import { useRobotStore } from "@/robot-link";

import { modeNameOf, rememberMode } from "./enteredModes";

test("the mode of each robot is remembered until the robot reports that it has left it", () => {
  const { setIsConnected, report } = useRobotStore.getState();
  rememberMode("HU_Q73_01_001", "dance");
  rememberMode("HU_Q73_01_007", "dance");
  setIsConnected(true);
  report({ accid: "HU_Q73_01_007", robotStatus: "Menu" });
  expect(modeNameOf("HU_Q73_01_007")).toBe("dance");
  report({ robotStatus: "Walk" });
  expect([modeNameOf("HU_Q73_01_007"), modeNameOf("HU_Q73_01_001")]).toEqual([undefined, "dance"]);
});

test("unknown modes from another version of the app are ignored: they would break each report", async () => {
  const names = { HU_Q73_01_001: "ballet", HU_Q73_01_007: "teaching" };
  await deviceStorage.setItem("robot-mode-storage", JSON.stringify({ state: { names } }));
  vi.resetModules();
  const fresh = await import("./enteredModes");
  await vi.waitFor(() => expect(fresh.modeNameOf("HU_Q73_01_007")).toBe("teaching"));
  expect(fresh.modeNameOf("HU_Q73_01_001")).toBeUndefined();
});

test("the reports of a robot with the id 'constructor' are read", () => {
  const { setIsConnected, report } = useRobotStore.getState();
  setIsConnected(true);
  report({ accid: "constructor" });
  expect(() => report({ battery: "42" })).not.toThrow();
});
