import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { i18n } from "@/texts";

import { connectFleet, startSimulatedFleet } from "../simulatedFleet";
import { useRunChecks } from "./useRunChecks";

test.each([
  ["is stopped", "Damped"],
  ["is taught by hand", "Teaching"],
])("if a robot %s during the checks, the run does not start", async (_, robot_status) => {
  void i18n.changeLanguage("en");
  const fleet = await startSimulatedFleet(2);
  for (const robot of fleet.robots) robot.change({ reports: "noBattery" });
  const ips = await connectFleet(2);
  const onPassed = vi.fn();
  function Checks() {
    const { ask, dialogs } = useRunChecks({
      height: 300,
      findRobots: () => ips,
      noRobotText: "common.cancel",
      onPassed,
    });
    return (
      <>
        <button onClick={ask}>Run</button>
        {dialogs}
      </>
    );
  }
  render(<Checks />, { wrapper: OverlayHost });
  async function check() {
    fireEvent.click(screen.getByText("Run"));
    await pause(1_100);
    fireEvent.click(screen.getByText("Confirm & Execute"));
  }
  await check();
  await vi.waitFor(() => expect(fleet.told("request_enter_dance_mode")).toEqual([0, 1]), 9_000);
  await pause(300);
  fleet.robots[1]!.change({ robot_status });
  await pause(50);
  for (const robot of fleet.robots) robot.change({ reports: "all" });
  await screen.findByText("Check again");
  expect(onPassed).not.toHaveBeenCalled();
  fleet.stop();
});
