import { act, renderHook } from "@testing-library/react";
import { afterAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { pause } from "@/core/flow";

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
  told();
  hook = open();
  await vi.waitFor(() => expect(names()).toHaveLength(3));
});

/** Edits the first guest, and gives them the picture of another guest. */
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

test("a guest with a new picture is added again, even if the user leaves the screen", async () => {
  replaceFirst();
  await vi.waitFor(() => expect(names()).toHaveLength(2));
  hook.unmount();
  await vi.waitFor(() => expect(robot.guests).toEqual([first(usual[1]!.face), ...usual.slice(1, 3)]));
});

test("a guest whose new picture is refused keeps the old one", async () => {
  robot.answer("request_add_person", () => {
    robot.recover("request_add_person");
    return { success: false, error_message: "No face found" };
  });
  replaceFirst();
  await vi.waitFor(() => expect(robot.guests).toHaveLength(2));
  await vi.waitFor(() => expect(robot.guests).toEqual([first(usual[0]!.face), ...usual.slice(1, 3)]), 5_000);
  await vi.waitFor(() => expect(names()).toHaveLength(3));
});
