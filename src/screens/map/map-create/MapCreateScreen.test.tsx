import { fireEvent, render, screen } from "@testing-library/react";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { OverlayHost } from "@/core/overlays/Overlay";
import { i18n } from "@/texts";

import { MapCreateScreen } from "./MapCreateScreen";

const { robot, told, stop }: Simulated = await startSimulated();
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
  await press("Create Map");
  await screen.findByText("Save Map");
  await press("Cancel");
  await vi.waitFor(() => expect(robot.state.isMapping).toBe(false));
});

test("Cancel sends nothing if the user has not created a map", async () => {
  robot.change({ isMapping: true });
  told();
  open();
  await press("Cancel");
  expect([told(), robot.state.isMapping]).toEqual([[], true]);
});
