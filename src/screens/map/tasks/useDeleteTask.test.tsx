import { act, fireEvent, render, screen } from "@testing-library/react";
import { Text } from "react-native";
import { afterAll, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { Touchable } from "@/core/views/Touchable";
import { i18n } from "@/texts";

import { useDeleteTask } from "./useDeleteTask";

const museum = "City Museum, floor 1";
const { robot, told, stop }: Simulated = await startSimulated();
afterAll(() => stop());

test("the dialog stays open until the robot has deleted the guide point", async () => {
  await i18n.changeLanguage("en");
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
  told();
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
  expect(robot.maps.get(museum)!.tasks.map(({ description }) => description.task_name)).not.toContain("Foyer");
});
