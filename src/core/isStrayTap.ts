import type { GestureResponderEvent } from "react-native";

/** The two halves of a double tap come within these, in milliseconds and pixels. */
const PAUSE = 300;
const DISTANCE = 20;

let last = { button: "", x: 0, y: 0, at: -PAUSE };

/**
 * Whether a press is the second half of a double tap whose first half was for another button. Who presses OK twice in
 * haste means the dialog that is gone by then, not what lay below it.
 */
export function isStrayTap(button: string, { nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) {
  // A key or a screen reader has pressed.
  if (!x && !y) return false;
  const at = performance.now();
  const isSecondHalf = at - last.at < PAUSE && Math.hypot(x - last.x, y - last.y) < DISTANCE;
  if (isSecondHalf && button !== last.button) return true;
  last = { button, x, y, at };
  return false;
}
