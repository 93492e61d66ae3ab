import { useState } from "react";
import { useWindowDimensions } from "react-native";
import { Gesture } from "react-native-gesture-handler";
import { useSharedValue } from "react-native-reanimated";

import { useDesignScale } from "@/core/design/useDesignScale";

/** Distances from the window's right and lower edge. */
export type Place = { right: number; bottom: number };

/** The width and height of the closed button, in design pixels. */
export const BUTTON_SIZE = 64;
/** The least distance from the window's left and right edge, in design pixels. */
const SIDE_MARGIN = 16;
/** The least distance from the window's upper edge, in design pixels. It leaves room for the stop slider. */
const TOP_MARGIN = 72;
/** In layout pixels. A finger that moves no further has pressed, not dragged. */
const STILL = 6;

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), Math.max(least, most));

/**
 * The position of a floating button, closed or open, which the user can change by dragging. Takes the first positions
 * in design pixels, and returns the current ones in layout pixels.
 */
export function useFloatingPlace(initialPlace: Place, initialOpenPlace = initialPlace) {
  const { width, height } = useWindowDimensions();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const [dragged, setDragged] = useState<Place>();
  const [isDragging, setIsDragging] = useState(false);

  /** Limits a position, so that something of this size stays visible. */
  const keepIn = (place: Place, size: { width: number; height: number }): Place => ({
    right: clamp(place.right, scaledWidth(SIDE_MARGIN), width - size.width - scaledWidth(SIDE_MARGIN)),
    bottom: clamp(place.bottom, 0, height - size.height - scaledHeight(TOP_MARGIN)),
  });
  const small = { width: scaledWidth(BUTTON_SIZE), height: scaledWidth(BUTTON_SIZE) };
  const scaled = ({ right, bottom }: Place) => ({ right: scaledWidth(right), bottom: scaledHeight(bottom) });
  const place = keepIn(dragged ?? scaled(initialPlace), small);

  /** The position of the finger plus the distance from the button to the lower right corner, at the start of a drag. */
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
    // Delayed, since the press that ends the drag is reported later, and must not open the button.
    .onFinalize(() => void setTimeout(() => setIsDragging(false)));
  return { place, openPlace: dragged ?? scaled(initialOpenPlace), keepIn, drag, isDragging };
}

export type FloatingButton = ReturnType<typeof useFloatingPlace>;
