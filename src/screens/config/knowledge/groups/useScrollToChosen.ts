import { useEffect, useEffectEvent, useRef } from "react";
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from "react-native";

import { useDesignScale } from "@/core/design/useDesignScale";

/**
 * Scrolls a row of chips to the selected one, for example to a new group at the end. `margin` is the smallest distance
 * between that chip and the ends of the row, in design pixels.
 */
export function useScrollToChosen(chosen: string | undefined, margin: number) {
  const { scaledWidth } = useDesignScale();
  const row = useRef<ScrollView>(null);
  const visible = useRef({ left: 0, width: 0 });
  const chips = useRef<Record<string, { x: number; width: number }>>({});

  /** Called for each layout and each selection, since these come in any order. */
  function reveal() {
    const { left, width } = visible.current;
    const chip = chips.current[chosen ?? ""];
    if (!chip || width === 0) return;
    const start = chip.x - scaledWidth(margin);
    const end = chip.x + chip.width + scaledWidth(margin);
    if (start < left) row.current?.scrollTo({ x: start });
    else if (end > left + width) row.current?.scrollTo({ x: end - width });
  }
  const revealChosen = useEffectEvent(reveal);
  useEffect(() => revealChosen(), [chosen]);

  return {
    row,
    onRowLayout({ nativeEvent }: LayoutChangeEvent) {
      visible.current.width = nativeEvent.layout.width;
      reveal();
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      visible.current.left = nativeEvent.contentOffset.x;
    },
    onChipLayout(id: string, { nativeEvent }: LayoutChangeEvent) {
      chips.current[id] = nativeEvent.layout;
      if (id === chosen) reveal();
    },
  };
}
