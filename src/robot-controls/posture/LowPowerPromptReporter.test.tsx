import { act, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { i18n } from "@/texts";

import { startRobot } from "../../../simulator/robot/robot";
import { LowPowerPromptReporter } from "./LowPowerPromptReporter";

test("a prompt that the robot repeats opens the dialog once; a new one opens it again", async () => {
  await i18n.changeLanguage("en");
  const robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await act(() => vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk")));
  render(<LowPowerPromptReporter />, { wrapper: OverlayHost });
  const opened: boolean[] = [];
  for (const guid of ["first", "first", "second"]) {
    robot.say("notify_low_power_prompt", { result: "prompt" }, guid);
    await act(() => new Promise((resolve) => setTimeout(resolve, 800)));
    const later = screen.queryByRole("button", { name: "Later" });
    opened.push(!!later);
    act(() => later?.click());
    await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  }
  expect(opened).toEqual([true, false, true]);
  act(() => link.disconnect());
  robot.stop();
});
