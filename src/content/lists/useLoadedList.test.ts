import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { useLoadedList } from "./useLoadedList";

type Load = {
  subject: string;
  show: (items: string[]) => void;
  answer: (items: string[] | Error) => Promise<void>;
  signal: AbortSignal;
};

function open(options: { keepsItems?: boolean; onFailure?: () => void } = {}) {
  const loads: Load[] = [];
  const props = { subject: "robot 1", isWanted: true, reloadKey: "" };
  const { result, rerender } = renderHook(
    (state: typeof props) =>
      useLoadedList({
        ...state,
        ...options,
        name: "test",
        load: (signal, show) =>
          new Promise<string[]>((resolve, reject) => {
            const answer = (items: string[] | Error) =>
              act(async () => (items instanceof Error ? reject(items) : resolve(items)));
            loads.push({ subject: state.subject, show: (items) => act(() => show(items)), answer, signal });
          }),
      }),
    { initialProps: props },
  );
  const now = () => {
    const { items, hasFailed, isLoading } = result.current;
    return isLoading ? "loading" : hasFailed ? "failed" : items.join();
  };
  return { loads, now, result, change: (change: Partial<typeof props>) => rerender(Object.assign(props, change)) };
}

test("only the newest load counts", async () => {
  const { loads, now, change } = open();
  change({ reloadKey: "later" });
  await loads[1]!.answer(["new"]);
  await loads[0]!.answer(["old"]);
  expect([now(), loads[0]!.signal.aborted]).toEqual(["new", true]);
  change({ reloadKey: "once more" });
  await loads[2]!.answer(new Error("No answer"));
  expect(now()).toBe("failed");
});

test("a partial list is shown early, unless a newer load has started", async () => {
  const { loads, now, change } = open();
  loads[0]!.show(["a", "b"]);
  expect(now()).toBe("a,b");
  change({ reloadKey: "later" });
  loads[0]!.show(["old"]);
  expect(now()).toBe("a,b");
  await loads[1]!.answer(["a"]);
  expect(now()).toBe("a");
});

test("after a cancelled load, the list keeps its items, or counts as failed if it has none", async () => {
  const { loads, now, change } = open();
  change({ isWanted: false });
  expect(now()).toBe("failed");
  change({ isWanted: true });
  await loads[1]!.answer(["a", "b"]);
  change({ reloadKey: "later" });
  expect(now()).toBe("a,b");
  change({ isWanted: false });
  expect(now()).toBe("a,b");
});

test("if a load fails, a list with `keepsItems` keeps its items, except deleted ones", async () => {
  const tell = vi.fn();
  const { loads, result, change } = open({ keepsItems: true, onFailure: tell });
  await loads[0]!.answer(["a", "b"]);
  act(() => result.current.drop((item) => item === "a"));
  change({ reloadKey: "later" });
  await loads[1]!.answer(new Error("No answer"));
  expect(result.current).toMatchObject({ items: ["b"], hasFailed: true });
  change({ subject: "robot 2" });
  await loads[2]!.answer(new Error("No answer"));
  expect(result.current).toMatchObject({ items: [], hasFailed: true });
  expect(tell).toHaveBeenCalledTimes(2);
});

test("the list of another robot is never shown", async () => {
  const { loads, now, change } = open();
  await loads[0]!.answer(["a"]);
  change({ subject: "robot 2", isWanted: false });
  expect(now()).toBe("");
  change({ isWanted: true });
  expect([now(), loads[1]!.subject]).toEqual(["loading", "robot 2"]);
});
