import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";

import { useRemote } from "./useRemote";

beforeEach(() => toastApi.close());
// The test environment has no workers. The remote's ticker runs in one.
vi.stubGlobal(
  "Worker",
  class {
    postMessage() {}
    terminate() {}
  },
);

function Remote() {
  const { open, view } = useRemote();
  return (
    <OverlayHost>
      <button onClick={open}>Open</button>
      {view}
    </OverlayHost>
  );
}

test.each([
  ["Walk", "Current Robot Status", "Failed to load speed settings. Using defaults."],
  ["LieDown", "Select the current robot startup method", undefined],
  ["LowPower", undefined, "Please switch the robot to walk mode first"],
  ["Menu", undefined, "Please switch the robot to walk mode first"],
  ["", undefined, "Please switch the robot to walk mode first"],
])("opening the remote of a robot in state %j shows %j", async (robotStatus, opened, toast) => {
  useRobotStore.getState().setIsConnected(robotStatus !== "");
  useRobotStore.getState().report({ robotStatus });
  render(<Remote />);
  await act(async () => screen.getByText("Open").click());
  for (const text of ["Current Robot Status", "Select the current robot startup method"])
    expect(!!screen.queryByText(text), text).toBe(text === opened);
  expect(useToastStore.getState().toast?.title).toBe(toast);
});
