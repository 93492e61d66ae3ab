import { act, renderHook } from "@testing-library/react";
import { afterAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated, toastNow, waitForReport } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { useToastStore } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { useFaces } from "./useFaces";

const { robot, told, stop }: Simulated = await startSimulated();
const usual = structuredClone(robot.guests);
const titles = ["get_or_create_group", "get_face_list", "add_person", "update_person", "delete_person"];
afterAll(() => stop());

let hook: ReturnType<typeof open>;
const open = () => renderHook(() => useFaces(robot.state.accid));
const names = () => hook.result.current.people.map(({ person_name }) => person_name);

beforeEach(async () => {
  for (const title of titles) robot.recover(`request_${title}`);
  robot.guests.splice(0, Infinity, ...structuredClone(usual.slice(0, 3)));
  useToastStore.setState({ toast: undefined });
  told();
  hook = open();
  await vi.waitFor(() => expect(names()).toHaveLength(3));
});

/** Edits the first guest, and gives them the picture of another one. */
function replaceFirst() {
  const [person, other] = hook.result.current.people;
  const { person_name, job } = person!;
  act(() => hook.result.current.edit(person!, { image: other!.face_image, person_name, job, gender: 2 }));
}
const first = (face: string) => ({ ...usual[0], face, updated_at: expect.any(String) });

test("the list is requested after its group, and again after each change, whatever guid the robot's answer has", async () => {
  const { accid } = robot.state;
  expect(told()).toEqual([`get_or_create_group ${accid}`, `get_face_list 1 100 faces-${accid}`]);
  for (const title of titles.slice(1)) robot.manner(`request_${title}`, { guid: "its own" });

  const [elena, david] = hook.result.current.people;
  act(() =>
    hook.result.current.edit(elena!, { image: elena!.face_image, person_name: "Elena M.", job: "", gender: 1 }),
  );
  await vi.waitFor(() => expect(names()[0]).toBe("Elena M."));
  act(() => hook.result.current.remove(david!));
  await vi.waitFor(() => expect(names()).toEqual(["Elena M.", usual[2]!.person_name]));
  act(() => hook.result.current.add({ image: elena!.face_image, person_name: "Ada", job: "", gender: 2 }));
  await vi.waitFor(() => expect(names()).toEqual(["Ada", "Elena M.", usual[2]!.person_name]));
  expect(told().map((line) => line.split(" ")[0])).toEqual(
    ["update_person", "delete_person", "add_person"].flatMap((title) => [title, "get_face_list"]),
  );
});

test("a robot that refuses its group leaves the list as it is", async () => {
  robot.answer("request_get_or_create_group", { success: false, error_message: "Busy" });
  robot.drop();
  await vi.waitFor(() => expect(told()).toContain(`get_or_create_group ${robot.state.accid}`));
  await act(() => pause(200));
  expect([names().length, hook.result.current.canAdd]).toEqual([3, true]);
});

test.each<[string, () => void]>([
  ["all goes well", () => {}],
  ["the link is lost before the guest is added", () => setTimeout(() => robot.drop(), 700)],
  ["the screen is left", () => hook.unmount()],
  [
    "the screen is left and opened again",
    () => {
      hook.unmount();
      hook = open();
    },
  ],
])("a guest with a new picture is added again exactly once: %s", async (_, happen) => {
  replaceFirst();
  happen();
  await vi.waitFor(() => expect(robot.guests).toHaveLength(2));
  await vi.waitFor(() => expect(robot.guests).toHaveLength(3));
  await act(() => pause(1_800));
  expect(robot.guests).toEqual([first(usual[1]!.face), ...usual.slice(1, 3)]);
  expect(names()).toHaveLength(3);
  expect(toastNow()).toBeUndefined();
});

test("a guest whose new picture is refused keeps the old one, and the user is told", async () => {
  robot.answer("request_add_person", () => {
    robot.recover("request_add_person");
    return { success: false, error_message: "No face found" };
  });
  replaceFirst();
  await vi.waitFor(() => expect(toastNow()).toBe("Upload Failed"));
  await vi.waitFor(() => expect(robot.guests).toEqual([first(usual[0]!.face), ...usual.slice(1, 3)]));
  await vi.waitFor(() => expect(names()).toHaveLength(3));
});

test("without a link, a new picture changes nothing, even after the link is back", async () => {
  robot.leave();
  await vi.waitFor(() => expect(robot.listenerCount()).toBe(0));
  await act(() => pause(100));
  replaceFirst();
  robot.comeBack();
  await act(() => pause(1_800));
  expect(robot.guests).toEqual(usual.slice(0, 3));
  expect(toastNow()).toBeUndefined();
});

test("a guest with a new picture is never added to another robot, but to their own as soon as it is back", async () => {
  const own = robot.state.accid;
  const connect = (accid: string) => {
    link.disconnect();
    robot.change({ accid });
    link.connect(useRobotStore.getState().wsUrl);
    return waitForReport();
  };
  replaceFirst();
  hook.unmount();
  await pause(700);
  await connect("HU_Q73_01_999");
  await pause(2_000);
  expect(robot.guests).toEqual(usual.slice(1, 3));
  await connect(own);
  await vi.waitFor(() => expect(robot.guests).toEqual([first(usual[1]!.face), ...usual.slice(1, 3)]));
});
