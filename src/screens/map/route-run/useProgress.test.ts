import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";

import { useProgress } from "./useProgress";

const goals = ["A", "B", "C", "D"].map((name, id) => ({ id, name }));

test("how far a stopped tour has come, says nothing of the next one, however late the robot forgets it", () => {
  const waiting = { stage: "ready", hasSetOff: true, passed: [0, 1], goals } as const;
  const { result, rerender } = renderHook(useProgress, { initialProps: waiting as Parameters<typeof useProgress>[0] });
  const headingFor = (change: Partial<Parameters<typeof useProgress>[0]>) => {
    rerender({ ...waiting, stage: "running", ...change });
    return result.current.current?.name;
  };
  expect(result.current.current?.name).toBe("A");
  expect([
    headingFor({ hasSetOff: false }),
    headingFor({}),
    headingFor({ passed: [] }),
    headingFor({ passed: [0] }),
    headingFor({ passed: [0, 1] }),
    headingFor({ stage: "paused" }),
  ]).toEqual(["A", "A", "A", "B", "C", "C"]);
});

test("a tour that was sent off by somebody else is told as the robot tells it", () => {
  const { result } = renderHook(() => useProgress({ stage: "running", hasSetOff: true, passed: [0, 1], goals }));
  expect(result.current.current?.name).toBe("C");
});
