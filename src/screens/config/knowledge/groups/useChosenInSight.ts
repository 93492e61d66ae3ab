import { useRef } from "react";
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from "react-native";

import { useDesignScale } from "@/core/design/useDesignScale";

/**
 * Scrolls a row of chips to the chosen one, such as a group that was just made at its far end. It stays clear of the
 * row's ends by `margin`, in design pixels.
 */
export function useChosenInSight(margin: number) {
  const { scaledWidth } = useDesignScale();
  const row = useRef<ScrollView>(null);
  const sight = useRef({ left: 0, width: 0 });
  const chosen = useRef({ x: 0, width: 0 });

  function reveal() {
    const { left, width } = sight.current;
    const start = chosen.current.x - scaledWidth(margin);
    const end = chosen.current.x + chosen.current.width + scaledWidth(margin);
    // The chips may be laid out before their row.
    if (width === 0) return;
    if (start < left) row.current?.scrollTo({ x: start });
    else if (end > left + width) row.current?.scrollTo({ x: end - width });
  }
  return {
    row,
    onRowLayout({ nativeEvent }: LayoutChangeEvent) {
      sight.current.width = nativeEvent.layout.width;
      reveal();
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      sight.current.left = nativeEvent.contentOffset.x;
    },
    onChosenLayout({ nativeEvent }: LayoutChangeEvent) {
      chosen.current = nativeEvent.layout;
      reveal();
    },
  };
}
