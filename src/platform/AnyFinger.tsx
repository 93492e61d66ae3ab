import type { ReactElement } from "react";
import { Gesture, GestureDetector } from "react-native-gesture-handler";

export type AnyFingerProps = {
  /** Absent while the button is disabled. */
  onPress?: () => void;
  hitSlop: number;
  /** The button itself: it still answers keyboards, screen readers and a finger that is alone. */
  children: ReactElement;
};

/**
 * Lets a button be pressed while another finger rests on the screen. React Native hands every further finger to the view
 * of the first one; gestures hear of each. A tap that counts takes its touch from the button, so that only one of the
 * two presses.
 */
export function AnyFinger({ onPress, hitSlop, children }: AnyFingerProps) {
  const tap = Gesture.Tap()
    .runOnJS(true)
    .enabled(!!onPress)
    .hitSlop(hitSlop)
    // However long the finger stays.
    .maxDuration(60_000)
    .onEnd((_, isDone) => isDone && onPress?.());
  return <GestureDetector gesture={tap}>{children}</GestureDetector>;
}
