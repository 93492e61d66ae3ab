import { type RefObject, useEffect } from "react";
import type { LayoutChangeEvent, View } from "react-native";
import { Gesture } from "react-native-gesture-handler";
import { useAnimatedStyle, useSharedValue, withDecay, withTiming } from "react-native-reanimated";

import { panLimits, clamp, MAX_SCALE, MIN_SCALE } from "./panLimits";

type Size = { width: number; height: number };
const unmeasured: Size = { width: 0, height: 0 };
const sizeIn = ({ nativeEvent }: LayoutChangeEvent): Size => nativeEvent.layout;

/**
 * Pans and zooms content with gestures, on the UI thread. At first, the content is at the top, horizontally centred.
 */
export function useCanvasView(branchCount: number) {
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const scale = useSharedValue(1);
  const from = useSharedValue({ x: 0, y: 0 });
  const viewport = useSharedValue(unmeasured);
  const content = useSharedValue(unmeasured);

  const bandX = () => {
    "worklet";
    return panLimits(viewport.get().width, content.get().width, scale.get());
  };
  const middle = () => {
    "worklet";
    return (viewport.get().height - content.get().height) / 2;
  };
  const bandY = () => {
    "worklet";
    return panLimits(viewport.get().height, content.get().height, scale.get(), middle());
  };
  const pan = Gesture.Pan()
    .onStart(() => from.set({ x: x.get(), y: y.get() }))
    .onUpdate(({ translationX, translationY }) => {
      x.set(clamp(from.get().x + translationX, bandX()));
      y.set(clamp(from.get().y + translationY, bandY()));
    })
    .onEnd(({ velocityX, velocityY }) => {
      x.set(withDecay({ velocity: velocityX, deceleration: 0.997, clamp: bandX() }));
      y.set(withDecay({ velocity: velocityY, deceleration: 0.997, clamp: bandY() }));
    });
  const zoomedFrom = useSharedValue(1);
  const pinch = Gesture.Pinch()
    .onStart(() => zoomedFrom.set(scale.get()))
    .onUpdate((event) => {
      scale.set(clamp(zoomedFrom.get() * event.scale, [MIN_SCALE, MAX_SCALE]));
      x.set(clamp(x.get(), bandX()));
      y.set(clamp(y.get(), bandY()));
    });

  useEffect(() => {
    const timer = setTimeout(() => x.set(withTiming(0)), 80);
    return () => clearTimeout(timer);
  }, [x, branchCount]);

  return {
    gesture: Gesture.Simultaneous(pan, pinch),
    style: useAnimatedStyle(() => ({
      transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
    })),
    measureViewport: (event: LayoutChangeEvent) => viewport.set(sizeIn(event)),
    measureContent: (event: LayoutChangeEvent) => content.set(sizeIn(event)),
    reset() {
      scale.set(withTiming(1));
      x.set(withTiming(0));
      y.set(withTiming(Math.max(0, middle())));
    },
    /** Scrolls smoothly until the card is in the middle of the canvas. */
    show(card: View, canvas: RefObject<View | null>) {
      canvas.current?.measureInWindow((left, top, width, height) =>
        card.measureInWindow((cardLeft, cardTop, cardWidth, cardHeight) => {
          if (!cardWidth || !width) return;
          const duration = 350;
          const dx = left + width / 2 - (cardLeft + cardWidth / 2);
          const dy = top + height / 2 - (cardTop + cardHeight / 2);
          x.set(withTiming(clamp(x.get() + dx, bandX()), { duration }));
          y.set(withTiming(clamp(y.get() + dy, bandY()), { duration }));
        }),
      );
    },
  };
}
