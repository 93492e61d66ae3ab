import { act, renderHook } from "@testing-library/react";
import { expect, test } from "vitest";

import { useLoadedList } from "./useLoadedList";

type Load = { subject: string; answer: (items: string[] | Error) => Promise<void>; signal: AbortSignal };

function open() {
  const loads: Load[] = [];
  const props = { subject: "robot 1", isWanted: true, moment: "" };
  const { result, rerender } = renderHook(
    (state: typeof props) =>
      useLoadedList({
        ...state,
        name: "test",
        load: (signal) =>
          new Promise<string[]>((resolve, reject) => {
            const answer = (items: string[] | Error) =>
              act(async () => (items instanceof Error ? reject(items) : resolve(items)));
            loads.push({ subject: state.subject, answer, signal });
          }),
      }),
    { initialProps: props },
  );
  const now = () => {
    const { items, hasFailed, isLoading } = result.current;
    return isLoading ? "loading" : hasFailed ? "failed" : items.join();
  };
  return { loads, now, change: (change: Partial<typeof props>) => rerender(Object.assign(props, change)) };
}

test("only the newest load counts", async () => {
  const { loads, now, change } = open();
  change({ moment: "later" });
  await loads[1]!.answer(["new"]);
  await loads[0]!.answer(["old"]);
  expect([now(), loads[0]!.signal.aborted]).toEqual(["new", true]);
  change({ moment: "once more" });
  await loads[2]!.answer(new Error("No answer"));
  expect(now()).toBe("failed");
});

test("a load that is given up leaves what was known, or says that nothing is", async () => {
  const { loads, now, change } = open();
  change({ isWanted: false });
  expect(now()).toBe("failed");
  change({ isWanted: true });
  await loads[1]!.answer(["a", "b"]);
  change({ moment: "later" });
  expect(now()).toBe("loading");
  change({ isWanted: false });
  expect(now()).toBe("a,b");
});

test("nothing is shown of another robot's list", async () => {
  const { loads, now, change } = open();
  await loads[0]!.answer(["a"]);
  change({ subject: "robot 2", isWanted: false });
  expect(now()).toBe("");
  change({ isWanted: true });
  expect([now(), loads[1]!.subject]).toEqual(["loading", "robot 2"]);
});
