import { renderHook } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";

import type { WorkItem } from "@/content/works/WorkItem";
import { useToastStore } from "@/core/overlays/toastApi";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowData } from "../model/graph";
import type { Place } from "../model/workflow";
import { useAddWork } from "./useAddWork";

const bow: WorkItem = {
  key: "official_action-bow",
  id: "bow",
  source: "official_action",
  name: "Bow",
  duration: "00:04",
  motionNameEn: "bow",
};
const branchId = "start_branch";
const walk = (id: string) => ({ id, type: "walk", params: { x: 1, duration: 2 } });
const graph = { nodes: [{ id: "start", type: "start" }, walk("1"), walk("2")] };
const cards = () => useWorkflowStore.getState().workflow.branches[0]!.actions.map(({ id, type }) => `${id} ${type}`);

beforeEach(() => {
  useWorkflowStore.setState(useWorkflowStore.getInitialState());
  useWorkflowStore.getState().setWorkflow(graphToWorkflowData(graph, "Patrol"));
});

test.each<[Partial<Place>, string[]]>([
  [{ index: 1 }, ["1 move", "100 action_run", "2 move"]],
  [{}, ["1 move", "2 move", "100 action_run"]],
  [{ actionId: "1" }, ["1 action_run", "2 move"]],
])("a work is added where the user asked for it: %j", async (place, expected) => {
  const { result } = renderHook(useAddWork);
  expect(await result.current(bow, { branchId, ...place })).toBe(true);
  expect(cards()).toEqual(expected);
});

test("if a work cannot become a step, the user is told", async () => {
  const { result } = renderHook(useAddWork);
  expect(await result.current({ ...bow, motionNameEn: "" }, { branchId })).toBe(false);
  expect(useToastStore.getState().toast?.action).toBe("error");
});
