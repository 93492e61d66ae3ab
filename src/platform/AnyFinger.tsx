import type { ReactElement } from "react";
import { Gesture, GestureDetector } from "react-native-gesture-handler";

export type AnyFingerProps = {
  /** Undefined while the button is disabled. */
  onPress?: () => void;
  hitSlop: number;
  /** The button itself. Presses by keyboards, screen readers and a single finger still go to it. */
  children: ReactElement;
};

/**
 * Lets a button be pressed while another finger rests on the screen. React Native sends the touches of all fingers to
 * the view under the first one, but gestures notice each finger. When the tap is recognised, the button's own touch is
 * cancelled, so a press never counts twice.
 */
export function AnyFinger({ onPress, hitSlop, children }: AnyFingerProps) {
  const tap = Gesture.Tap()
    .runOnJS(true)
    .enabled(!!onPress)
    .hitSlop(hitSlop)
    // By default, a press of more than half a second would not count.
    .maxDuration(60_000)
    .onEnd((_, isDone) => isDone && onPress?.());
  return <GestureDetector gesture={tap}>{children}</GestureDetector>;
}
