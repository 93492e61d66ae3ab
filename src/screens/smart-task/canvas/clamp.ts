export const MIN_SCALE = 0.4;
export const MAX_SCALE = 2;
/** How far content may be drawn beyond where it rests. */
const PAN_OVERSCROLL = 80;

/**
 * How far content of a length may be moved along one axis, zoomed about its middle. What fits stays near the `middle` of
 * the view; what does not shows at most a narrow gap at either end.
 */
export function bandOf(viewport: number, content: number, scale: number, middle = 0): [least: number, most: number] {
  "worklet";
  const reach = PAN_OVERSCROLL + Math.max(0, content * scale - viewport) / 2;
  return [middle - reach, middle + reach];
}

export function clamp(value: number, [least, most]: readonly [number, number]) {
  "worklet";
  return Math.min(Math.max(value, least), most);
}
