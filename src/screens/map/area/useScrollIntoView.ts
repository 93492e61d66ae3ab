import { useEffect, useRef } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from "react-native";

/** In layout pixels. A place that is nearer to the edge counts as out of sight. */
const EDGE = 14;
const isInSight = (y: number, top: number, height: number) => y > top + EDGE && y < top + height - EDGE;

/**
 * Scrolls a long map along when the place `y` moves out of sight, unless the user has scrolled away from this place.
 * `height` is the height of the visible part.
 */
export function useScrollIntoView(y: number | undefined, height: number) {
  const ref = useRef<ScrollView>(null);
  /** `top` is how far the map is scrolled. `isFirst` is true until there is a place. */
  const state = useRef({ top: 0, y, wasInSight: true, isFirst: true });

  useEffect(() => {
    const now = state.current;
    now.y = y;
    if (y === undefined || !height) return;
    const isVisible = isInSight(y, now.top, height);
    if (now.wasInSight && !isVisible) {
      ref.current?.scrollTo({ y: Math.max(0, y - height / 2), animated: !now.isFirst });
    } else now.wasInSight = isVisible;
    now.isFirst = false;
  }, [y, height]);

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const now = state.current;
    now.top = nativeEvent.contentOffset.y;
    if (now.y !== undefined) now.wasInSight = isInSight(now.y, now.top, height);
  }
  return { ref, onScroll, scrollEventThrottle: 50 };
}
