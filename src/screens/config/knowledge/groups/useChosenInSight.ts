import { useRef, useState } from "react";
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from "react-native";

import { useDesignScale } from "@/core/design/useDesignScale";

/**
 * Scrolls a row of chips to the chosen one, such as a group that was just made at its far end, and tells where the row
 * goes on. The chosen one stays clear of its ends by `margin`, in design pixels.
 */
export function useChosenInSight(margin: number) {
  const { scaledWidth } = useDesignScale();
  const row = useRef<ScrollView>(null);
  const sight = useRef({ left: 0, width: 0, whole: 0 });
  const chosen = useRef({ x: 0, width: 0 });
  const [hasMoreBefore, setHasMoreBefore] = useState(false);
  const [hasMoreAfter, setHasMoreAfter] = useState(false);

  function see(change: Partial<typeof sight.current>) {
    const { left, width, whole } = Object.assign(sight.current, change);
    setHasMoreBefore(left > 1);
    setHasMoreAfter(whole - width - left > 1);
  }
  function reveal() {
    const { left, width } = sight.current;
    const start = Math.max(0, chosen.current.x - scaledWidth(margin));
    const end = chosen.current.x + chosen.current.width + scaledWidth(margin);
    // The chips may be laid out before their row.
    if (width === 0) return;
    if (start < left) row.current?.scrollTo({ x: start });
    else if (end > left + width) row.current?.scrollTo({ x: end - width });
  }
  return {
    row,
    hasMoreBefore,
    hasMoreAfter,
    onRowLayout({ nativeEvent }: LayoutChangeEvent) {
      see({ width: nativeEvent.layout.width });
      reveal();
    },
    onRowSize: (whole: number) => see({ whole }),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => see({ left: nativeEvent.contentOffset.x }),
    onChosenLayout({ nativeEvent }: LayoutChangeEvent) {
      chosen.current = nativeEvent.layout;
      reveal();
    },
  };
}
