/**
 * A point in metres, or a colour as linear light. In the robot's coordinates, x points to its left, y upwards and z to
 * its front.
 */
export type Vector = readonly [x: number, y: number, z: number];
/** A point on the picture, in design pixels. */
export type Point = readonly [x: number, y: number];

export const mix = (a: number, b: number, share: number) => a + (b - a) * share;
export const clamp = (value: number, low = 0, high = 1) => Math.min(high, Math.max(low, value));

/** All angles are in degrees. */
export const sin = (angle: number) => Math.sin((angle * Math.PI) / 180);
export const cos = (angle: number) => Math.cos((angle * Math.PI) / 180);

export const plus = (a: Vector, b: Vector): Vector => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const minus = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const times = (a: Vector, k: number): Vector => [a[0] * k, a[1] * k, a[2] * k];
export const between = (a: Vector, b: Vector, share: number) => plus(a, times(minus(b, a), share));
export const dot = (a: Vector, b: Vector) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const unit = (a: Vector) => times(a, 1 / (Math.hypot(...a) || 1));

/** A smooth curve through rows of numbers. `u` is the position: 0 is the first row. */
export function spline<Row extends readonly number[]>(rows: readonly Row[], u: number): Row {
  const start = Math.min(rows.length - 2, Math.floor(u));
  const f = u - start;
  const row = (step: number) => rows[clamp(start + step, 0, rows.length - 1)]!;
  const [before, from, to, beyond] = [row(-1), row(0), row(1), row(2)];
  const values = from.map((b, k) => {
    const [a, c, d] = [before[k]!, to[k]!, beyond[k]!];
    return b + 0.5 * f * (c - a + f * (2 * a - 5 * b + 4 * c - d + f * (3 * (b - c) + d - a)));
  });
  return values as readonly number[] as Row;
}
