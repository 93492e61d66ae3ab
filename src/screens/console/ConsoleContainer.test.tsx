import { act, fireEvent, render, screen } from "@testing-library/react";
import { afterAll, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { ConsoleContainer } from "./ConsoleContainer";
import { readInitialTab } from "./readInitialTab";

// `ConsoleContainer` tries to connect to a robot, and would continue after the tests.
afterAll(() => link.disconnect());

function open(isTaskRunning: boolean, onPausePreview?: () => void) {
  const onTabChange = vi.fn();
  useRobotStore.getState().report({ robotStatus: "Walk" });
  render(
    <OverlayHost>
      <ConsoleContainer activeTab="dance" {...{ isTaskRunning, onTabChange, onPausePreview }} />
    </OverlayHost>,
  );
  return onTabChange;
}

test.each([
  ["button", "Home", "Cannot Go Back"],
  ["tab", "Automations", "Cannot Switch"],
  ["button", "Remote", "Operation Unavailable"],
  ["button", "Configuration", "Operation Unavailable"],
  ["button", "Store", "Operation Unavailable"],
])("while a smart task runs, the %s %s is refused", (role, name, title) => {
  const onTabChange = open(true);
  fireEvent.click(screen.getByRole(role, { name }));
  expect(screen.getByText(title)).toBeTruthy();
  fireEvent.click(screen.getByText("Got it"));
  expect(screen.queryByText(title)).toBeNull();
  expect(onTabChange).not.toHaveBeenCalled();
  expect(screen.getByText("Slide to E-Stop")).toBeTruthy();
});

test("opening the remote pauses the preview, even if the robot has to change to walking first", () => {
  const onPausePreview = vi.fn();
  open(false, onPausePreview);
  act(() => useRobotStore.getState().report({ robotStatus: "Menu" }));
  fireEvent.click(screen.getByRole("button", { name: "Remote" }));
  expect(onPausePreview).toHaveBeenCalledOnce();
});

test("another tab opens; the active one does nothing", () => {
  const onTabChange = open(false);
  fireEvent.click(screen.getByRole("tab", { name: "Library" }));
  expect(onTabChange).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole("tab", { name: "Automations" }));
  expect(onTabChange).toHaveBeenCalledWith("task");
});

test.each([
  ["a Zefra's task", { tab: "task", href: "Patrol" }, true, { tab: "task", href: "Patrol" }],
  ["a Pemko's task", { tab: "task", href: "Patrol" }, false, { tab: "dance" }],
  ["a work", { source: "choreography", id: "7" }, true, { tab: "dance", source: "choreography", id: "7" }],
  ["a source given twice", { source: ["a", "b"], id: "" }, true, { tab: "dance" }],
])("the console opens with %s", (_, params, hasSmartTasks, start) => {
  expect(readInitialTab(params, hasSmartTasks)).toEqual(start);
});
