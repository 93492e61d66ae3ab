import { useRef } from "react";
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from "react-native";

/** Scrolls a row of chips to the chosen one, such as a group that was just made at its far end. */
export function useChosenInSight() {
  const row = useRef<ScrollView>(null);
  const sight = useRef({ left: 0, width: 0 });
  return {
    row,
    onRowLayout: ({ nativeEvent }: LayoutChangeEvent) => void (sight.current.width = nativeEvent.layout.width),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      void (sight.current.left = nativeEvent.contentOffset.x),
    onChosenLayout({ nativeEvent }: LayoutChangeEvent) {
      const { x, width } = nativeEvent.layout;
      const { left, width: seen } = sight.current;
      if (x < left) row.current?.scrollTo({ x });
      else if (x + width > left + seen) row.current?.scrollTo({ x: x + width - seen });
    },
  };
}
