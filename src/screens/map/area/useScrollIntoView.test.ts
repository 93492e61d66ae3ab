import { renderHook } from "@testing-library/react";
import type { ScrollView } from "react-native";
import { expect, test } from "vitest";

import { useScrollIntoView } from "./useScrollIntoView";

test("a long map scrolls along when the place moves out of sight, unless the user has scrolled away from it", () => {
  const { result, rerender } = renderHook(({ y }) => useScrollIntoView(y, 500), {
    initialProps: { y: undefined as number | undefined },
  });
  let top = 0;
  const scroll = (y: number) => {
    top = y;
    result.current.onScroll({ nativeEvent: { contentOffset: { y } } } as Parameters<typeof result.current.onScroll>[0]);
  };
  result.current.ref.current = { scrollTo: ({ y }: { y: number }) => scroll(y) } as unknown as ScrollView;
  const tops = [300, 700, 800, 990].map((y) => {
    rerender({ y });
    return top;
  });
  expect(tops).toEqual([0, 450, 450, 740]);
  scroll(0);
  rerender({ y: 1_000 });
  expect(top).toBe(0);
});
