import type { Material } from "./light";
import { at, type Placement } from "./placement";
import { between, clamp, cos, cross, dot, minus, sin, spline, times, unit, type Vector } from "./vectors";

/**
 * A rounded cross-section: its position along the bone, half its width and depth, how far it is shifted and slanted,
 * and how square it is (2 is an ellipse). Without the last values, it is straight and nearly round.
 */
export type RingInput = readonly [
  along: number,
  width: number,
  depth: number,
  shiftX?: number,
  shiftZ?: number,
  squareness?: number,
  slantX?: number,
  slantZ?: number,
];
export type Ring = Required<RingInput>;

/** Fills in the default values, and makes the rings `long` times as long and `wide` times as wide. */
export const rings = (rows: readonly RingInput[], long = 1, wide = 1) =>
  rows.map(([along, width, depth, x = 0, z = 0, squareness = 2.15, slantX = 0, slantZ = 0]): Ring => [
    along * long,
    width * wide,
    depth * wide,
    x * wide,
    z * wide,
    squareness,
    slantX,
    slantZ,
  ]);

/**
 * A point on a shell: its position along the rings (0 is the first one), and the angle around them. 0 is the robot's
 * left, 90 its front.
 */
export type Spot = readonly [u: number, angle: number];

/** Something that is drawn on a shell: a seam, a lamp, the dark visor, or the shine on it. */
export type Mark =
  | { groove: readonly Spot[]; width?: number; opacity?: number; colour?: string }
  | { lamp: Spot; size: readonly [number, number]; corner?: number; colour: string; glow: string; core?: string }
  | { panel: Panel; material: Material }
  | { panel: Panel; sheen: number };
export type Panel = { u: readonly [number, number]; angles: readonly [number, number]; corner: number };

/** A body part, or a part of a prop: a shell that is stretched over rings. */
export type Part = {
  rings: readonly Ring[];
  material: Material;
  /** The direction in which the rings are stacked, "y" by default. */
  axis?: "x" | "y" | "z";
  /** The position along the part at which its colours are read, from 0 to 1. */
  belt?: number;
  /** Added to the part's depth, to draw it before or after others. */
  lift?: number;
  marks?: readonly Mark[];
};

export const rounded = (value: number, squareness: number) => Math.sign(value) * Math.abs(value) ** (2 / squareness);

/** Returns the edge of the cross-section at `u`, by its angle. */
export function section({ rings, axis = "y" }: Part, u: number) {
  const [along, width, depth, shiftX, shiftZ, squareness, slantX, slantZ] = spline(rings, u);
  return (angle: number): Vector => {
    const a = rounded(cos(angle), squareness) * Math.max(width, 1e-4);
    const b = rounded(sin(angle), squareness) * Math.max(depth, 1e-4);
    const height = along + slantX * a + slantZ * b;
    if (axis === "z") return [shiftX + a, shiftZ + b, height];
    if (axis === "x") return [height, shiftX + a, shiftZ + b];
    return [shiftX + a, height, shiftZ + b];
  };
}

export const outwards = (normal: Vector, away: Vector) => (dot(normal, away) < 0 ? times(normal, -1) : normal);

/** The direction that the surface of a part faces at a spot. */
export function facing(part: Part, [u, angle]: Spot, placement: Placement) {
  const point = (v: number, a: number) => at(placement, section(part, clamp(v, 0, part.rings.length - 1))(a));
  const round = minus(point(u, angle + 1), point(u, angle - 1));
  const along = minus(point(u + 0.02, angle), point(u - 0.02, angle));
  const heart = between(point(u, angle), point(u, angle + 180), 0.5);
  return outwards(unit(cross(round, along)), minus(point(u, angle), heart));
}
