import { fireEvent, render, screen } from "@testing-library/react";
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { i18n } from "@/texts";

import { watchRoute } from "../route-run/watchRoute";
import { MapCreateScreen } from "./MapCreateScreen";

const { robot, stop }: Simulated = await startSimulated();
beforeAll(() => i18n.changeLanguage("en"));
beforeEach(() => robot.change({ isMapping: false, loaded_map_name: "" }));
afterAll(() => stop());

const open = () => render(<MapCreateScreen />, { wrapper: OverlayHost });
const press = async (name: string) => fireEvent.click(await screen.findByText(name));
async function startMapping() {
  const { unmount } = open();
  await press("Create Map");
  await screen.findByText("Save Map");
  return unmount;
}

test("after the user has left the screen, for example to drive the robot around, Cancel still discards the map", async () => {
  const leave = await startMapping();
  leave();
  open();
  await screen.findByText("Save Map");
  await press("Cancel");
  await vi.waitFor(() => expect(robot.state.isMapping).toBe(false));
});

test("after the user has saved a map, Cancel does not discard the next one, which another tablet makes", async () => {
  const leave = await startMapping();
  await press("Save Map");
  fireEvent.change(await screen.findByRole("textbox"), { target: { value: "Hall" } });
  await press("Submit");
  await vi.waitFor(() => expect(robot.maps.has("Hall")).toBe(true));
  await screen.findByText("Create Map");
  robot.change({ isMapping: true });
  await press("Create Map");
  await screen.findByText("Save Map");
  await press("Cancel");
  await pause(300);
  expect(robot.state.isMapping).toBe(true);
  leave();
});

test.each(["stays on the screen", "leaves the screen"])(
  "if another tablet ends the user's map while the user %s, Cancel does not discard the next one",
  async (how) => {
    onTestFinished(watchRoute());
    const leave = await startMapping();
    if (how === "leaves the screen") leave();
    const clock = vi.spyOn(performance, "now").mockReturnValue(performance.now() + 3_000);
    onTestFinished(() => clock.mockRestore());
    robot.change({ isMapping: false });
    if (how === "stays on the screen") await screen.findByText("Create Map");
    else await pause(3_000);
    robot.change({ isMapping: true });
    if (how === "leaves the screen") open();
    else await press("Create Map");
    await screen.findByText("Save Map");
    await press("Cancel");
    await pause(300);
    expect(robot.state.isMapping).toBe(true);
  },
);

test("if the robot reports only after its answer that it is mapping, the user can still discard the map", async () => {
  onTestFinished(() => robot.recover("request_start_mapping"));
  robot.answer("request_system_status", { result: "success", process_status: 0 });
  robot.answer("request_start_mapping", { result: "success" }, { delayMs: 300 });
  const leave = await startMapping();
  await pause(200);
  robot.recover("request_system_status");
  await press("Cancel");
  await vi.waitFor(() => expect(robot.state.isMapping).toBe(false));
  leave();
});
