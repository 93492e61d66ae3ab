import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, onTestFinished, test, vi } from "vitest";

import { type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { route } from "../../../vitest.router";
import { CreateIndexPage } from "./CreateIndexPage";

let { cloud, robot }: Simulated = {} as never;
const works = "GET /content/api/v1/mimic-dance/list";
beforeAll(async () => {
  await i18n.changeLanguage("en");
  const simulated = await startSimulated();
  ({ cloud, robot } = simulated);
  // The test environment cannot measure the length of a video.
  for (const work of cloud.content.works) work.duration ??= 16;
  return simulated.stop;
});

test("if works cannot be loaded, only their own tab shows the error", async () => {
  route.params = { tab: "smart" };
  cloud.answer(works, { status: 500 });
  render(<CreateIndexPage />, { wrapper: OverlayHost });
  await screen.findByText("New Year");
  fireEvent.click(screen.getByText("Dances Library"));
  await screen.findByText("Failed to load dance library");
  expect(toastNow()).toBeUndefined();
  cloud.recover(works);
  route.params = {};
});

test.each([
  ["choreography", "橱窗周末表演", {}],
  ["teaching", "PourTea", { danceFilter: "manual" }],
  ["task", "New Year", { tab: "smart" }],
])("a %s that another tablet has changed since the list was loaded is not deleted", async (_, name, params) => {
  route.params = params;
  render(<CreateIndexPage />, { wrapper: OverlayHost });
  fireEvent.click(await screen.findByLabelText(`Actions ${name}`));
  fireEvent.click(await screen.findByText("Delete"));
  await screen.findByText(/cannot be recovered/);
  const work = [...cloud.content.works].find((other) => other.name === name);
  if (work) work.modifiedAt = "2026-12-30T10:00:00.000Z";
  const task = robot.tasks.get(name);
  if (task) task.modified += 60;
  fireEvent.click(screen.getAllByText("Delete").at(-1)!);
  await vi.waitFor(() => expect(toastNow()).toContain("Somebody has changed this"));
  expect(robot.tasks.has(name) || cloud.content.works.has(work!)).toBe(true);
  route.params = {};
});

test("a deleted work disappears even if the answer was lost", async () => {
  const { fetch } = globalThis;
  onTestFinished(() => void vi.restoreAllMocks());
  vi.spyOn(globalThis, "fetch").mockImplementation(async (address, init) => {
    const reply = await fetch(address, init);
    if (init?.method === "DELETE") throw new TypeError("The answer is lost");
    return reply;
  });
  render(<CreateIndexPage />, { wrapper: OverlayHost });
  fireEvent.click(await screen.findByLabelText("Actions Summer-Party"));
  fireEvent.click(await screen.findByText("Delete"));
  await screen.findByText(/cannot be recovered/);
  fireEvent.click(screen.getAllByText("Delete").at(-1)!);
  await vi.waitFor(() => expect(toastNow()).toBe("Deleted successfully"));
  await vi.waitFor(() => expect(screen.queryByText("Summer-Party")).toBeNull());
});

test("a dialog about a work stays open for robots of the same type, and closes for another type", async () => {
  render(<CreateIndexPage />, { wrapper: OverlayHost });
  fireEvent.click(await screen.findByLabelText("Actions Lilys-Birthday"));
  fireEvent.click(await screen.findByText("Delete"));
  await screen.findByText(/cannot be recovered/);
  act(() => useRobotStore.getState().report({ accid: "HU_Q73_01_777" }));
  expect(screen.queryByText(/cannot be recovered/)).not.toBeNull();
  act(() => useRobotStore.getState().report({ accid: "HU_W84_01_014" }));
  expect(screen.queryByText(/cannot be recovered/)).toBeNull();
  expect(screen.queryByText("Lilys-Birthday")).toBeNull();
});
