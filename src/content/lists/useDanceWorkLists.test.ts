import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeAll, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { useLocaleStore } from "@/texts";

import { testUser } from "../../../simulator/cloud/accountRecords";
import { startSimulated, toastNow } from "../run/simulated";
import { useDanceWorkLists } from "./useDanceWorkLists";

const DANCES = "GET /content/api/v1/mimic-dance/list-default";
const failed = "failed";

let { robot, cloud }: Awaited<ReturnType<typeof startSimulated>> = {} as never;
beforeAll(async () => {
  const simulated = await startSimulated();
  ({ robot, cloud } = simulated);
  // The test environment cannot measure the length of a video.
  for (const work of cloud.content.works) work.duration ??= 16;
  for (const work of cloud.content.works) if (work.name.startsWith("Warm-up")) cloud.content.works.delete(work);
  return simulated.stop;
});
afterEach(() => {
  useToastStore.setState({ toast: undefined });
  robot.recover("request_get_dance_list");
  cloud.phone.isOnline = true;
  cloud.recover(DANCES);
});

/** `settled` waits until no list is loading, and returns the names in each list. */
function open() {
  const { result } = renderHook(useDanceWorkLists);
  return {
    settled: () =>
      vi.waitFor(() => {
        const lists = Object.entries(result.current);
        if (lists.some(([, { isLoading }]) => isLoading)) throw new Error("Still loading");
        return Object.fromEntries(
          lists.map(([name, { items, hasFailed }]) => [name, hasFailed ? failed : items.map((work) => work.name)]),
        );
      }),
  };
}

const dances = [
  "Disco Fever",
  "Street Groove",
  "Tai Chi, 24 Forms",
  "Kung Fu Morning Exercise for Two Robots",
  "Cheer Squad",
];
const own = {
  choreography: ["Lilys-Birthday", "Summer-Party", "橱窗周末表演"],
  videoImitation: ["谢幕", "HelloAll"],
  manualTeachList: ["击掌", "PourTea"],
};

const official = { officialDanceList: dances, officialActionList: ["Wave", "Take a Bow", "Jumping Jack"] };

test("all five lists load, and change with the language", async () => {
  const { settled } = open();
  expect(await settled()).toEqual({ ...official, ...own });
  act(() => useLocaleStore.getState().setLocale("zh"));
  const inChinese = { officialActionList: ["挥手", "鞠躬", "开合跳"] };
  await vi.waitFor(async () => expect(await settled()).toMatchObject(inChinese));
  act(() => useLocaleStore.getState().setLocale("en"));
});

test("without internet, the official works are still listed; the user's works load when it is back", async () => {
  cloud.phone.isOnline = false;
  const { settled } = open();
  const none = { choreography: failed, videoImitation: failed, manualTeachList: failed };
  expect(await settled()).toEqual({ ...official, ...none });
  expect(toastNow()).toBeUndefined();
  cloud.phone.isOnline = true;
  await vi.waitFor(async () => expect(await settled()).toEqual({ ...official, ...own }));
});

test.each([
  ["the cloud fails", { status: 500, body: { message: "Out of order" } }, "Out of order"],
  ["the reply contains no list", { body: { data: { items: {} } } }, "Request failed"],
])("if %s, the list shows an error, and the stored copy is kept", async (_, reply, toast) => {
  cloud.answer(DANCES, reply);
  const { settled } = open();
  expect(await settled()).toEqual({ ...official, ...own, officialDanceList: failed });
  expect(toastNow()).toBe(toast);
  cloud.phone.isOnline = false;
  await vi.waitFor(async () => expect(await settled()).toMatchObject(official));
});

test.each([
  ["refuses to answer", { result: "fail" }],
  ["does not answer", undefined],
])("if the robot %s, its dances cannot be listed, and the cloud is not asked", async (_, answer) => {
  robot.answer("request_get_dance_list", answer);
  cloud.received.length = 0;
  const { settled } = open();
  expect(await settled()).toMatchObject({ ...official, officialDanceList: failed });
  expect(cloud.received.map(({ path }) => path)).not.toContain("/content/api/v1/mimic-dance/list-default");
});

test("after a sign-out, the user's works are no longer listed", async () => {
  const { settled } = open();
  await settled();
  act(() => useUserStore.getState().clearUser());
  expect(await settled()).toMatchObject({ choreography: [], videoImitation: [], manualTeachList: failed });
  act(() => useUserStore.getState().setUser(testUser));
  expect(await settled()).toMatchObject(own);
});
