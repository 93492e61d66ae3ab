import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, test } from "vitest";

import { startSimulated } from "@/content/run/simulated";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { CreateIndexPage } from "./CreateIndexPage";

beforeAll(async () => {
  await i18n.changeLanguage("en");
  const { cloud, stop } = await startSimulated("127.0.0.131");
  // Nothing can be measured here.
  for (const work of cloud.content.works) work.duration ??= 16;
  return stop;
});

test("a question about one robot's work closes, and its works go, once another robot is connected", async () => {
  render(<CreateIndexPage />, { wrapper: OverlayHost });
  fireEvent.click(await screen.findByLabelText("Actions Lilys-Birthday"));
  fireEvent.click(await screen.findByText("Delete"));
  await screen.findByText(/cannot be recovered/);
  act(() => useRobotStore.getState().report({ accid: "HU_W84_01_014" }));
  expect(screen.queryByText(/cannot be recovered/)).toBeNull();
  expect(screen.queryByText("Lilys-Birthday")).toBeNull();
});
