export const MIN_SCALE = 0.4;
export const MAX_SCALE = 2;
/** How far content may be drawn beyond where it rests. */
const PAN_OVERSCROLL = 80;

/**
 * How far content of a length may be moved along one axis. It is zoomed about its middle. What fits stays near the
 * middle of the view; what does not shows at most a narrow gap at either end.
 */
export function bandOf(viewport: number, content: number, scale: number): [least: number, most: number] {
  "worklet";
  const inset = (content * (1 - scale)) / 2;
  const visible = content * scale;
  if (visible <= viewport) {
    const centred = (viewport - visible) / 2 - inset;
    return [centred - PAN_OVERSCROLL, centred + PAN_OVERSCROLL];
  }
  return [viewport - PAN_OVERSCROLL - inset - visible, PAN_OVERSCROLL - inset];
}

export function clamp(value: number, [least, most]: readonly [number, number]) {
  "worklet";
  return Math.min(Math.max(value, least), most);
}
