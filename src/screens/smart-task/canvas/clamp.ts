export const MIN_SCALE = 0.4;
export const MAX_SCALE = 2;
/** How far the content can be moved beyond its resting position. */
const PAN_OVERSCROLL = 80;

/**
 * The pan limits along one axis, for content that is zoomed about its middle. Content that fits stays near `middle`.
 * Longer content can be moved until a narrow gap shows at either end.
 */
export function panLimits(viewport: number, content: number, scale: number, middle = 0): [least: number, most: number] {
  "worklet";
  const reach = PAN_OVERSCROLL + Math.max(0, content * scale - viewport) / 2;
  return [middle - reach, middle + reach];
}

export function clamp(value: number, [least, most]: readonly [number, number]) {
  "worklet";
  return Math.min(Math.max(value, least), most);
}
