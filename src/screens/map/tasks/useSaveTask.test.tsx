import { act, fireEvent, render, screen } from "@testing-library/react";
import { Text } from "react-native";
import { afterAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { createFlow, pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { Touchable } from "@/core/views/Touchable";
import { i18n } from "@/texts";

import { lockMap, loadMap } from "../loadMap";
import { emptyForm } from "../stations/formRules";
import { stationTask, tasksOf } from "./robotTask";
import { useDeleteTask } from "./useDeleteTask";
import { useSaveTask } from "./useSaveTask";
import { useSaveCount } from "./useTasks";

const museum = "City Museum, floor 1";
const { robot, told, stop }: Simulated = await startSimulated();
afterAll(() => stop());
beforeEach(() => {
  void i18n.changeLanguage("en");
  told();
});

const [onSaved, onFailed] = [vi.fn(), vi.fn()];
const guidePoint = (name: string) =>
  tasksOf(robot.maps.get(museum)!.tasks).find((task) => task.name === name && task.kind === "waypoint");
function Editor({ name, own }: { name: string; own?: string }) {
  const { save, confirmDialog } = useSaveTask<void>({
    mapId: museum,
    own,
    build: () => stationTask({ ...emptyForm, name }, { x: 1, y: 1 }, 0),
    onSaved,
    onFailed,
  });
  return (
    <>
      <Touchable onPress={() => save()}>
        <Text>Save</Text>
      </Touchable>
      {confirmDialog}
    </>
  );
}
const saved = () => told().some((command) => command.startsWith("save_task"));

test.each([
  ["a new name", { name: "New" }, false],
  ["its own name", { name: "Foyer", own: "Foyer" }, false],
  ["another point's name", { name: "Mirrors", own: "Foyer" }, true],
  ["a route's name", { name: "Short visit" }, true],
])(
  "under %s, a guide point is saved, but it replaces another task only if the user agrees",
  async (_, props, isAsked) => {
    onSaved.mockClear();
    render(<Editor {...props} />, { wrapper: OverlayHost });
    fireEvent.click(screen.getByText("Save"));
    if (isAsked) {
      const overwrite = await screen.findByText("Overwrite");
      expect(saved()).toBe(false);
      fireEvent.click(overwrite);
    }
    await vi.waitFor(() => expect(onSaved).toHaveBeenCalled());
    expect(saved()).toBe(true);
  },
);

test("a second press does not ask whether to overwrite what the first one has saved", async () => {
  robot.manner("request_save_task", { delayMs: 400 });
  onSaved.mockClear();
  render(<Editor name="Twice" />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Save"));
  await vi.waitFor(() => expect(saved()).toBe(true));
  fireEvent.click(screen.getByText("Save"));
  await vi.waitFor(() => expect(onSaved).toHaveBeenCalledOnce());
  robot.recover("request_save_task");
});

test.each([
  ["is saved, and the lists are updated", "Left", { onSaved: [[false]], onFailed: [], saves: 1 }],
  ["does not replace another one", "Mirrors", { onSaved: [], onFailed: [[false]], saves: 0 }],
])("a guide point whose screen is left at once %s", async (_, name, outcome) => {
  for (const heard of [onSaved, onFailed]) heard.mockClear();
  useSaveCount.setState({ count: 0 });
  const { unmount } = render(<Editor name={name} />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Save"));
  unmount();
  await vi.waitFor(() =>
    expect({
      onSaved: onSaved.mock.calls,
      onFailed: onFailed.mock.calls,
      saves: useSaveCount.getState().count,
    }).toEqual(outcome),
  );
  expect(saved()).toBe(outcome.saves > 0);
});

test("if another map is selected meanwhile, it is loaded after the save", async () => {
  const { unmount } = render(<Editor name="Kept" />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Save"));
  unmount();
  createFlow().run(async (step) => void (await step(loadMap(step, "Depot"))));
  await vi.waitFor(() => expect(robot.state.loaded_map_name).toBe("Depot"));
  expect(robot.maps.get(museum)!.tasks.map(({ description }) => description.task_name)).toContain("Kept");
});

test("if another map is selected while the robot loads its last one again, the new one is loaded after it", async () => {
  robot.change({ loaded_map_name: "", loadMapMs: 400 });
  const reading = createFlow();
  reading.run(async (step) => void (await step(lockMap(step, museum))));
  await vi.waitFor(() => expect(told()).toContain(`active_map ${museum}`));
  reading.stop();
  robot.change({ loadMapMs: 0 });
  createFlow().run(async (step) => void (await step(loadMap(step, "Depot"))));
  await vi.waitFor(() => expect(robot.state.loaded_map_name).toBe("Depot"));
  await pause(600);
  expect(robot.state.loaded_map_name).toBe("Depot");
});

test("nothing is saved into another map", async () => {
  robot.change({ loaded_map_name: "Depot" });
  onSaved.mockClear();
  render(<Editor name="New" />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Save"));
  await screen.findByText("Current map and task have changed, please reselect");
  expect([saved(), onSaved.mock.calls.length]).toEqual([false, 0]);
});

test("if the robot was switched off meanwhile, it loads its map again, and the guide point is saved", async () => {
  robot.change({ loaded_map_name: "" });
  onSaved.mockClear();
  render(<Editor name="Overnight" />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Save"));
  await vi.waitFor(() => expect(onSaved).toHaveBeenCalled());
  expect(guidePoint("Overnight")).toBeDefined();
});

test("a guide point is deleted at once, and the dialog stays open until then", async () => {
  const reload = vi.fn();
  function Deleter() {
    const deleting = useDeleteTask(museum, "Sure?", reload);
    return (
      <>
        <Touchable onPress={() => deleting.askToDelete("Foyer")}>
          <Text>Ask</Text>
        </Touchable>
        {deleting.confirmDialog}
      </>
    );
  }
  render(<Deleter />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Ask"));
  await act(() => pause(400));
  robot.answer("request_delete_task", { result: "fail" }, { delayMs: 100 });
  fireEvent.click(screen.getByText("Delete"));
  await act(() => pause(300));
  expect([screen.queryByText("Sure?"), reload.mock.calls]).toEqual([expect.anything(), []]);
  robot.recover("request_delete_task");
  fireEvent.click(screen.getByText("Delete"));
  await vi.waitFor(() => expect(reload).toHaveBeenCalled());
  expect(told()).toEqual([`delete_task ${museum} Foyer`, `delete_task ${museum} Foyer`]);
  expect(guidePoint("Foyer")).toBeUndefined();
});
