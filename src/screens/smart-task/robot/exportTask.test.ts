import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { toastNow } from "@/content/run/simulated";
import { useToastStore } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { i18n } from "@/texts";

import { type SimulatedRobot, startRobot } from "../../../../simulator/robot/robot";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { actionCard } from "../model/actions";
import { exportTask, taskNameOf } from "./exportTask";

let robot: SimulatedRobot;
const draft = () => useWorkflowStore.getState();
const changes = () =>
  robot.received.flatMap(({ title, data }) =>
    /task_(save|delete|set_active)/.test(title) ? [`${title.replace("request_workflow_task_", "")} ${data.name}`] : [],
  );
const exportDraft = () => exportTask(true);
function makeDraft() {
  draft().discard();
  draft().saveTrigger("manual", { method: "控制台触发" });
  draft().putAction({ branchId: "100" }, actionCard("move", { speed: "缓慢", direction: "前进", distance: "3" }));
  draft().setName("Patrol");
}
/** Makes the draft look as if this task had been opened, and then changed. */
const open = (name: string) => draft().setWorkflow({ ...draft().workflow, id: name });

beforeEach(async () => {
  await i18n.changeLanguage("en");
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(true));
  makeDraft();
  useToastStore.setState({ toast: undefined });
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

test("a new task is saved and enabled", async () => {
  expect(await exportDraft()).toBe(true);
  expect(toastNow()).toBe("Task exported and enabled");
  expect(changes()).toEqual(["save Patrol", "set_active Patrol"]);
});

test("if the robot answers that the trigger is still disabled, the app does not say that it is enabled", async () => {
  robot.answer("request_workflow_task_set_active", { result: "success", active: false });
  expect(await exportDraft()).toBe(false);
  expect(toastNow()).toBe("Export failed. Please try again.");
});

test("a renamed task replaces the old one", async () => {
  open("Morning exercise");
  await exportDraft();
  expect(toastNow()).toBe("Task exported and enabled");
  expect(changes()).toEqual(["save Patrol", "delete Morning exercise", "set_active Patrol"]);
});

test("if the old version of a renamed task can't be deleted, the export succeeds all the same", async () => {
  open("Welcome the guests");
  robot.answer("request_workflow_task_delete", { result: "fail" });
  expect(await exportTask(false)).toBe(true);
  expect(toastNow()).toBe("Task exported");
});

test("another task with the same name is never overwritten", async () => {
  draft().setName("Morning exercise");
  await exportDraft();
  expect(toastNow()).toMatch(/already exists/);
  expect(changes()).toEqual([]);
  open("Morning exercise");
  await exportDraft();
  expect(toastNow()).toBe("Task exported and enabled");
  expect(changes()).toEqual(["save Morning exercise", "set_active Morning exercise"]);
});

test.each([
  ["", "mission"],
  ["Patrol%20one", "Patrol one"],
  ["100%", "100%"],
  ["..%2Fetc", "..%2Fetc"],
  ["a%00b", "a%00b"],
])("the name %j is saved as %j", (name, kept) => expect(taskNameOf(name)).toBe(kept));
