import { fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, onTestFinished, test, vi } from "vitest";

import { type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { OverlayHost } from "@/core/overlays/Overlay";
import { deviceStorage } from "@/platform/deviceStorage";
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

test("the robot's copy of an imitation is deleted, too", async () => {
  const copy = "/imptdata/video_mimic_list/HelloAll/action.txt";
  robot.files.files.set(copy, Buffer.from("1,2"));
  route.params = { danceFilter: "imitate" };
  render(<CreateIndexPage />, { wrapper: OverlayHost });
  fireEvent.click(await screen.findByLabelText("Actions HelloAll"));
  fireEvent.click(await screen.findByText("Delete"));
  await screen.findByText(/cannot be recovered/);
  fireEvent.click(screen.getAllByText("Delete").at(-1)!);
  await vi.waitFor(() => expect(toastNow()).toBe("Deleted successfully"));
  await vi.waitFor(() => expect(robot.files.files.has(copy)).toBe(false));
  route.params = {};
});

test("if the user has chosen that for a task, the app asks before enabling it, until the task is deleted", async () => {
  const key = "ask_before_run_New Year";
  const isActive = () => robot.tasks.get("New Year")?.active;
  const pick = async (action: string) => {
    fireEvent.click(await screen.findByLabelText("Actions New Year"));
    fireEvent.click(await screen.findByRole("menuitem", { name: action }));
  };
  const press = (label: string) => fireEvent.click(screen.getAllByText(label).at(-1)!);
  const choice = () => screen.getByRole("switch").getAttribute("aria-checked");
  route.params = { tab: "smart" };
  onTestFinished(() => void (route.params = {}));
  render(<CreateIndexPage />, { wrapper: OverlayHost });

  await pick("Ask Settings");
  fireEvent.click(screen.getByRole("switch"));
  press("Cancel");
  expect(await deviceStorage.getItem(key)).toBeNull();
  await pick("Ask Settings");
  expect(choice()).toBe("false");
  fireEvent.click(screen.getByRole("switch"));
  press("Save");
  await vi.waitFor(async () => expect(await deviceStorage.getItem(key)).toBe("1"));
  await pick("Ask Settings");
  await vi.waitFor(() => expect(choice()).toBe("true"));
  press("Cancel");

  await pick("Enable");
  await screen.findByText("Enable this task?");
  press("Cancel");
  expect(isActive()).toBe(false);
  await pick("Enable");
  await screen.findByText("Enable this task?");
  press("OK");
  // The list is then loaded again, with the enabled task first.
  await vi.waitFor(() => expect(screen.getAllByLabelText(/^Actions /)[0]!.ariaLabel).toBe("Actions New Year"));

  await pick("Delete");
  press("Delete");
  await vi.waitFor(async () => expect(await deviceStorage.getItem(key)).toBeNull());
});
