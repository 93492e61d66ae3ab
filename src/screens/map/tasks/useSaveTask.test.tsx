import { act, fireEvent, render, screen } from "@testing-library/react";
import { Text } from "react-native";
import { afterAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { createFlow, pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { Touchable } from "@/core/views/Touchable";
import { i18n } from "@/texts";

import { holdMap, loadMap } from "../loadMap";
import { emptyForm } from "../stations/formRules";
import { isOutdated } from "./loadRoute";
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
function Editor({ name, own }: { name: string; own?: ReturnType<typeof guidePoint> }) {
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
  ["its own name", { name: "Foyer", own: guidePoint("Foyer") }, false],
  ["another point's name", { name: "Mirrors", own: guidePoint("Foyer") }, true],
  [
    "its own name, but changed by another tablet",
    { name: "Mirrors", own: { ...guidePoint("Mirrors")!, goals: [] } },
    true,
  ],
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
    // A robot that has loaded a route of this name would still walk the old version.
    expect([saved(), isOutdated(props.name)]).toEqual([true, true]);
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
  reading.run(async (step) => void (await step(holdMap(step, museum))));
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

const reload = vi.fn();
/** Asks whether to delete a guide point of the list `seen`. */
async function askToDelete(name: string, seen = tasksOf(structuredClone(robot.maps.get(museum)!.tasks))) {
  function Deleter() {
    const deleting = useDeleteTask(museum, "Sure?", seen, reload);
    return (
      <>
        <Touchable onPress={() => deleting.askToDelete(name)}>
          <Text>Ask</Text>
        </Touchable>
        {deleting.confirmDialog}
      </>
    );
  }
  render(<Deleter />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByText("Ask"));
  await act(() => pause(400));
}

test("if another map was loaded meanwhile, nothing is deleted", async () => {
  robot.change({ loaded_map_name: "Depot" });
  await askToDelete("Foyer");
  fireEvent.click(screen.getByText("Delete"));
  await vi.waitFor(() => expect(screen.queryByText("Sure?")).toBeNull());
  expect(guidePoint("Foyer")).toBeDefined();
});

test.each(["changed", "deleted"])("a guide point that another tablet has %s stays as it is now", async (how) => {
  robot.change({ loaded_map_name: museum });
  const { tasks } = robot.maps.get(museum)!;
  await askToDelete("Foyer");
  if (how === "changed") tasks[0]!.goals[0]!.x = 7;
  else tasks.shift();
  fireEvent.click(screen.getByText("Delete"));
  await vi.waitFor(() => expect(reload).toHaveBeenCalled());
  expect([!!guidePoint("Foyer"), told().some((line) => line.startsWith("delete_task"))]).toEqual([
    how === "changed",
    false,
  ]);
  reload.mockClear();
});
