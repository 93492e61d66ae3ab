import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { i18n } from "@/texts";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { LowPowerPromptReporter } from "./LowPowerPromptReporter";

const isConnected = (wanted: boolean) =>
  act(() => vi.waitFor(() => expect(robotNow()).toMatchObject({ isConnected: wanted, hasReported: wanted })));

async function comeBack(robot: SimulatedRobot) {
  robot.leave();
  await isConnected(false);
  robot.change({ battery: "100" });
  robot.comeBack();
  await isConnected(true);
}
async function layDownAndStandUp(robot: SimulatedRobot) {
  for (const robot_status of ["LieDown", "Walk"]) {
    robot.change({ robot_status });
    await act(() => vi.waitFor(() => expect(robotNow().robotStatus).toBe(robot_status)));
  }
}

test.each<[string, (robot: SimulatedRobot) => unknown]>([
  ["comes back with another battery", comeBack],
  ["has been laid down and stood up again", layDownAndStandUp],
])("the prompt to lie down closes if the robot %s", async (_, change) => {
  await i18n.changeLanguage("en");
  const robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await isConnected(true);
  render(<LowPowerPromptReporter />, { wrapper: OverlayHost });
  act(() => void robot.promptLowPower());
  const confirm = () => screen.queryByRole("button", { name: "OK" });
  await vi.waitFor(() => expect(confirm()).toBeTruthy());
  await change(robot);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1_200)));
  if (confirm()) fireEvent.click(confirm()!);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1_200)));
  act(() => link.disconnect());
  robot.stop();
  expect([robot.received, robot.state.robot_status]).toEqual([[], "Walk"]);
});
