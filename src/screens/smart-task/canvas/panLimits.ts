export const MIN_SCALE = 0.4;
export const MAX_SCALE = 2;
/** In pixels: how far content that fits can be moved, and how wide the gap next to longer content can become. */
const PAN_OVERSCROLL = 80;

/**
 * The least and the greatest offset of the content along one axis. At the offset `middle`, the content is in the middle
 * of the viewport. Content that fits stays near this offset. Longer content can be moved until a narrow gap shows at
 * either end.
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
