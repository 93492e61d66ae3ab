import type { Gear } from "./speedSettings";

export type PadSide = "left" | "right";

/** The sizes of the pads are in design pixels. All are scaled like widths, so that the pads stay round. */
export const PAD_RADIUS = 126;
export const PAD_DEAD_ZONE = 14;
/** The distances from the centre of a pad at which gears 2 and 3 begin. */
export const GEAR_RING_RADII = [55.5, 92.5] as const;
/** A finger may also come down slightly beside the pad. */
export const CAPTURE_RADIUS = PAD_RADIUS + 30;
export const padCentres = { left: { x: 225, y: 613 }, right: { x: 1056, y: 613 } };

/** What a finger asks for: a gear, and a direction on each axis. 1 is right and down, as on the screen. */
export type Push = { gear: Gear; x: number; y: number };
export const noPush: Push = { gear: 0, x: 0, y: 0 };

/** The sizes of a pad on this screen, in layout pixels. */
export type PadSizes = { radius: number; deadZone: number; gears: readonly [number, number] };

/** The left knob moves along one axis at a time, the right one only sideways. Both stop at the rim. */
export function knobOffset(side: PadSide, dx: number, dy: number, radius: number) {
  "worklet";
  const isSideways = side === "right" || Math.abs(dx) > Math.abs(dy);
  const along = isSideways ? dx : dy;
  const offset = Math.min(Math.max(along, -radius), radius);
  return isSideways ? { x: offset, y: 0 } : { x: 0, y: offset };
}

/** The knob moves along one axis at a time, so either `x` or `y` is 0. */
export function pushOf({ x, y }: { x: number; y: number }, hasGears: boolean, reach: PadSizes): Push {
  "worklet";
  const distance = Math.abs(x + y);
  const way = { x: Math.sign(x), y: Math.sign(y) };
  if (distance < reach.deadZone) return { gear: 0, ...way };
  if (!hasGears || distance < reach.gears[0]) return { gear: 1, ...way };
  return { gear: distance < reach.gears[1] ? 2 : 3, ...way };
}
