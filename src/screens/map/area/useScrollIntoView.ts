import { useEffect, useRef } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from "react-native";

/** In layout pixels. A place that is nearer to the edge counts as out of sight. */
const EDGE = 14;

/**
 * For a list or a map that is longer than its `height`: scrolls along when the place `y` moves out of sight, unless the
 * user has scrolled away from it.
 */
export function useScrollIntoView(y: number | undefined, height: number) {
  const scrolling = useRef<ScrollView>(null);
  const now = useRef({ top: 0, y, isSeen: true, isShown: false });
  useEffect(() => {
    const last = now.current;
    last.y = y;
    if (y === undefined || !height) return;
    const isSeen = isWithin(y, last.top, height);
    if (!isSeen && last.isSeen) scrolling.current?.scrollTo({ y: Math.max(0, y - height / 2), animated: last.isShown });
    else last.isSeen = isSeen;
    last.isShown = true;
  }, [y, height]);

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const last = now.current;
    last.top = nativeEvent.contentOffset.y;
    if (last.y !== undefined) last.isSeen = isWithin(last.y, last.top, height);
  }
  return { ref: scrolling, onScroll, scrollEventThrottle: 50 };
}

const isWithin = (y: number, top: number, height: number) => y > top + EDGE && y < top + height - EDGE;
