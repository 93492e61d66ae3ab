import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";

import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { useRobotStore } from "@/robot-link";

import { route } from "../../../../vitest.router";
import { useLibraryTabs } from "./useLibraryTabs";

const zefra = "HU_Q73_01_014";
const pemko = "HU_W84_01_014";
const connect = (accid: string) => act(() => useRobotStore.getState().report({ accid }));

beforeEach(() => {
  Object.assign(route, { params: {}, isFocused: true });
  connect(zefra);
});

function open(params: Record<string, string> = {}) {
  route.params = params;
  const { result, rerender } = renderHook(useLibraryTabs);
  const focus = (isFocused: boolean) => {
    route.isFocused = isFocused;
    rerender();
  };
  const now = () => `${result.current.tab} ${result.current.filter}`;
  return { result, now, leave: () => focus(false), comeBack: () => focus(true) };
}

test.each([
  [zefra, {}, "dance choreograph"],
  [zefra, { tab: "smart", danceFilter: "manual" }, "smart manual"],
  [zefra, { tab: "other", danceFilter: "other" }, "dance choreograph"],
  [pemko, { tab: "smart", danceFilter: "manual" }, "dance choreograph"],
])("for the robot %s and the parameters %o, the library shows %s", (accid, params, shown) => {
  connect(accid);
  expect(open(params).now()).toBe(shown);
});

test("after a tool has stored a work, its kind is shown at the next return, but only once", () => {
  const { result, now, leave, comeBack } = open();
  act(() => result.current.showTab("smart"));
  leave();
  act(() => setPendingDanceFilter("manual"));
  expect(now()).toBe("smart choreograph");
  comeBack();
  expect(now()).toBe("smart manual");
  act(() => result.current.showTab("dance"));
  leave();
  comeBack();
  expect(now()).toBe("dance choreograph");
});

test("at each return, the tab from the address is shown again; without one, the user's selection stays", () => {
  const opened = open({ tab: "smart" });
  act(() => opened.result.current.showTab("dance"));
  opened.leave();
  opened.comeBack();
  expect(opened.now()).toBe("smart choreograph");

  const chosen = open();
  act(() => chosen.result.current.showFilter("imitate"));
  chosen.leave();
  chosen.comeBack();
  expect(chosen.now()).toBe("dance imitate");
});

test("a Pemko only has choreographies, even if a tool has stored something else", () => {
  const { result, now, leave, comeBack } = open({ tab: "smart", danceFilter: "imitate" });
  connect(pemko);
  expect(now()).toBe("dance choreograph");
  leave();
  act(() => setPendingDanceFilter("manual"));
  comeBack();
  expect([now(), result.current.tabs, result.current.filters]).toEqual([
    "dance choreograph",
    ["dance"],
    ["choreograph"],
  ]);
  connect(zefra);
  expect(now()).toBe("dance choreograph");
});
