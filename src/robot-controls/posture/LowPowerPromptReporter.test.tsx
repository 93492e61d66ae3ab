import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { i18n } from "@/texts";

import { startRobot } from "../../../simulator/robot/robot";
import { LowPowerPromptReporter } from "./LowPowerPromptReporter";

test("the prompt to lie down closes if the robot comes back with another battery", async () => {
  await i18n.changeLanguage("en");
  const robot = await startRobot("localhost", 0);
  const isConnected = (wanted: boolean) =>
    act(() => vi.waitFor(() => expect(robotNow()).toMatchObject({ isConnected: wanted, hasReported: wanted })));
  link.connect(`ws://localhost:${robot.port}`);
  await isConnected(true);
  render(<LowPowerPromptReporter />, { wrapper: OverlayHost });
  act(() => void robot.promptLowPower());
  const confirm = () => screen.queryByRole("button", { name: "OK" });
  await vi.waitFor(() => expect(confirm()).toBeTruthy());
  robot.leave();
  await isConnected(false);
  robot.change({ battery: "100" });
  robot.comeBack();
  await isConnected(true);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1_200)));
  if (confirm()) fireEvent.click(confirm()!);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1_200)));
  act(() => link.disconnect());
  robot.stop();
  expect([robot.received, robot.state.robot_status]).toEqual([[], "Walk"]);
}, 15_000);
