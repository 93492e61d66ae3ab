import { onlineManager, QueryClientProvider } from "@tanstack/react-query";
import { act, renderHook } from "@testing-library/react";
import type { PropsWithChildren } from "react";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { queryClient } from "@/core/http/queryClient";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { useRobotTypeStore } from "@/core/robotTypes";
import { useRobotStore } from "@/robot-link";

import { ownAddress, type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { fetchTutorialInfo, fetchTutorialList, resolveTutorialLanguage } from "../tutorialApi";
import { useTutorialList } from "./useTutorialList";

const LIST = "GET /content/api/v1/tutorial/list";
let cloud: Cloud;
beforeAll(async () => {
  cloud = await startTestCloud(ownAddress);
  return cloud.stop;
});
beforeEach(() => {
  cloud.received.length = 0;
  queryClient.clear();
});
function setOnline(isOnline: boolean) {
  cloud.phone.isOnline = isOnline;
  onlineManager.setOnline(isOnline);
}
afterEach(() => {
  cloud.recover(LIST);
  setOnline(true);
});

const Provider = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);
type Choice = Parameters<typeof useTutorialList>[0];
async function open(choice: Partial<Choice> = {}) {
  const initialProps: Choice = { category: "all", search: "", ...choice };
  const { result, rerender } = renderHook(useTutorialList, { wrapper: Provider, initialProps });
  const settled = () => vi.waitFor(() => expect(result.current.isLoading).toBe(false));
  await settled();
  return { result, settled, choose: (next: Partial<Choice>) => rerender({ ...initialProps, ...next }) };
}
const asked = () => cloud.received.map(({ query }) => `${query.get("robot_type")} ${query.get("category")}`);

test.each([
  ["", "HU_Q74_01", ["HU_Q74_01", "HU_W84_01", "HU_Q74_01"]],
  ["", "HU_W84_02", ["HU_Q73_01", "HU_W84_02", "HU_W84_02"]],
  ["HU_Q72_01_005", "HU_W84_01", ["HU_Q72_01", "HU_W84_01", "HU_Q72_01"]],
])(
  "with the robot %j and the selected type %s, the tabs and the robot's own list request %j",
  async (accid, type, types) => {
    useRobotStore.setState(({ robot }) => ({ robot: { ...robot, accid } }));
    useRobotTypeStore.getState().setSelectedRobotType(type);
    for (const [i, line] of (["zefra", "pemko", undefined] as const).entries()) {
      const { result } = await open({ line });
      expect(result.current.robotType).toBe(types[i]);
    }
    expect(asked()).toEqual([...new Set(types)].map((asked) => `${asked} all`).concat(`${types[2]} all`));
  },
);

test("the previous rows stay while another category is loading, as far as they match", async () => {
  const { result, settled, choose } = await open({ line: "zefra" });
  expect(result.current.rows).toHaveLength(200);
  choose({ line: "zefra", category: "app_usage" });
  expect([result.current.isLoading, result.current.rows.length]).toEqual([true, 200]);
  await act(settled);
  expect(result.current.rows).toHaveLength(3);
  choose({ line: "pemko", category: "app_usage" });
  expect([result.current.isLoading, result.current.rows.length]).toEqual([true, 0]);
  await act(settled);
  expect(result.current.rows).toHaveLength(1);
});

test.each([
  ["the cloud fails", () => cloud.answer(LIST, { status: 500, body: { message: "Out of order" } }), "Out of order", 1],
  ["there is no internet", () => setOnline(false), "Network error", 0],
])("if %s, the user is told once, and nothing is requested again automatically", async (_, befall, toast, calls) => {
  befall();
  const { result } = await open({ line: "zefra" });
  expect(useToastStore.getState().toast?.title).toContain(toast);
  expect([result.current.hasFailed, result.current.isKnown]).toEqual([true, false]);
  for (const event of ["visibilitychange", "focus", "online"]) act(() => void window.dispatchEvent(new Event(event)));
  await new Promise((resolve) => setTimeout(resolve, 1_500));
  expect(asked()).toHaveLength(calls);

  act(() => setOnline(true));
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(asked()).toHaveLength(calls);
  cloud.recover(LIST);
  act(() => result.current.refresh());
  await vi.waitFor(() => expect(result.current.rows).toHaveLength(200));
  cloud.answer(LIST, { status: 500 });
  act(() => result.current.refresh());
  expect(result.current.isRefreshing).toBe(true);
  await vi.waitFor(() => expect(result.current.isRefreshing).toBe(false));
  expect(result.current.rows).toHaveLength(200);
});

test("if another list is selected during a refresh, it is shown as loading, not as empty", async () => {
  const { result, settled, choose } = await open({ line: "zefra" });
  cloud.answer(LIST, undefined);
  act(() => result.current.refresh());
  expect(result.current).toMatchObject({ isRefreshing: true, isLoading: false });
  cloud.recover(LIST);
  choose({ line: "pemko" });
  expect(result.current).toMatchObject({ isLoading: true, rows: [] });
  await act(settled);
  expect(result.current.rows).not.toEqual([]);
});

test("after leaving the screen, no error is shown", async () => {
  toastApi.close();
  let isAsked = false;
  cloud.answer(LIST, async () => {
    isAsked = true;
    await new Promise((resolve) => setTimeout(resolve, 200));
    return { status: 500 };
  });
  const { unmount } = renderHook(useTutorialList, {
    wrapper: Provider,
    initialProps: { line: "zefra", category: "all", search: "" },
  });
  await vi.waitFor(() => expect(isAsked).toBe(true));
  unmount();
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(useToastStore.getState().toast).toBeUndefined();
});

test("tutorials are requested in one of two languages, and names are encoded", async () => {
  expect(["en-US", "zh", "ja"].map(resolveTutorialLanguage)).toEqual(["en", "zh", "zh"]);
  await fetchTutorialList({ robotType: "HU_Q73_01", category: "first_use", lang: "en" });
  await fetchTutorialInfo({ robotType: "HU_Q73_01", tutorialName: "a b&中", lang: "zh" });
  expect(cloud.received.map(({ query }) => String(query))).toEqual([
    "robot_type=HU_Q73_01&page=1&page_size=200&lang=en&with_urls=true&category=first_use",
    "robot_type=HU_Q73_01&tutorial_name=a+b%26%E4%B8%AD&lang=zh&with_urls=true",
  ]);
});

test("invalid parts of a reply are left out", async () => {
  const record = {
    tutorial_name: 5,
    display_name: { en: "A" },
    description: ["a"],
    tags: [{ a: 1 }, 7, null, "b"],
    cover_url: 1,
  };
  cloud.answer(LIST, { body: { data: { items: [null, "text", [], record] } } });
  const query = { robotType: "HU_Q73_01", lang: "en" };
  const tutorials = await fetchTutorialList({ ...query, category: "all" });
  expect(tutorials).toMatchObject([{ tutorial_name: "5", tags: ["7", "b"] }]);
  const { display_name, description, cover_url } = tutorials[0]!;
  expect([display_name, description, cover_url]).toEqual([undefined, undefined, undefined]);
  cloud.answer(LIST, { body: "none" });
  expect(await fetchTutorialList({ ...query, category: "all" })).toEqual([]);

  const INFO = "GET /content/api/v1/tutorial/info";
  const info = { ...query, tutorialName: "a" };
  cloud.answer(INFO, { body: { data: { active_version: { major: 1 }, detail: [] } } });
  expect(await fetchTutorialInfo(info)).toEqual({ active_version: undefined, detail: undefined });
  cloud.answer(INFO, { body: {} });
  expect(await fetchTutorialInfo(info)).toEqual({ active_version: undefined, detail: undefined });
});
