import { useState } from "react";
import { useWindowDimensions } from "react-native";
import { Gesture } from "react-native-gesture-handler";
import { useSharedValue } from "react-native-reanimated";

import { useDesignScale } from "@/core/design/useDesignScale";

/** Distances from the window's right and lower edge. */
export type Place = { right: number; bottom: number };

/** In design pixels. */
export const SMALL = 64;
const MARGIN = 16;
/** Keeps clear of the emergency stop. */
const TOP = 72;
/** A finger that moves no farther has pressed; in layout pixels. */
const STILL = 6;

const hold = (value: number, least: number, most: number) => Math.min(Math.max(value, least), Math.max(least, most));

/**
 * Where a floating button stands, and where it opens, until it is dragged away. It takes places in design pixels and gives
 * them in layout pixels.
 */
export function useFloatingPlace(atFirst: Place, openAtFirst = atFirst) {
  const { width, height } = useWindowDimensions();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const [dragged, setDragged] = useState<Place>();
  const [isDragging, setIsDragging] = useState(false);

  /** In sight, for something of this size. */
  const keepIn = (place: Place, size: { width: number; height: number }): Place => ({
    right: hold(place.right, scaledWidth(MARGIN), width - size.width - scaledWidth(MARGIN)),
    bottom: hold(place.bottom, 0, height - size.height - scaledHeight(TOP)),
  });
  const small = { width: scaledWidth(SMALL), height: scaledWidth(SMALL) };
  const scaled = ({ right, bottom }: Place) => ({ right: scaledWidth(right), bottom: scaledHeight(bottom) });
  const place = keepIn(dragged ?? scaled(atFirst), small);

  /** Where the window's lower right corner would be, seen from the finger. */
  const corner = useSharedValue({ x: 0, y: 0 });
  const drag = Gesture.Pan()
    .runOnJS(true)
    .maxPointers(1)
    .activeOffsetX([-STILL, STILL])
    .activeOffsetY([-STILL, STILL])
    .onBegin(({ absoluteX, absoluteY }) => corner.set({ x: absoluteX + place.right, y: absoluteY + place.bottom }))
    .onUpdate(({ absoluteX, absoluteY }) => {
      setIsDragging(true);
      const { x, y } = corner.get();
      setDragged(keepIn({ right: x - absoluteX, bottom: y - absoluteY }, small));
    })
    // The press that ends a drag comes first.
    .onFinalize(() => void setTimeout(() => setIsDragging(false)));
  return { place, openPlace: dragged ?? scaled(openAtFirst), keepIn, drag, isDragging };
}

export type Floating = ReturnType<typeof useFloatingPlace>;
