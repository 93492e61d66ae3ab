import type { Material } from "./light";
import { rings, type Part, type Ring } from "./part";
import type { LimbBone, Side } from "./skeleton";
import type { BodyPart, Skin } from "./skin";

/** Limbs are defined for the left side. With `s` = -1, they are mirrored for the right side. */
const mirrored = (rows: Ring[], s: 1 | -1) =>
  rows.map(([along, width, depth, x, z, squareness, slantX, slantZ]): Ring => [
    along,
    width,
    depth,
    x * s,
    z,
    squareness,
    slantX * s,
    slantZ,
  ]);

export type Limb = { skin: Skin; isFine: boolean; side: Side; s: 1 | -1 };

export const partOf =
  ({ side, s }: Limb) =>
  (bone: LimbBone, material: Material, rows: Ring[], more?: Partial<Part> & { isUnder?: true }): BodyPart => ({
    bone: `${bone}${side}`,
    material,
    rings: mirrored(rows, s),
    ...more,
  });

/** A joint: a short round piece across the limb. */
export const pin = (bone: BodyPart["bone"], material: Material, radius: number, half: number): BodyPart => ({
  bone,
  axis: "x",
  material,
  rings: rings([
    [-half, radius * 0.55, radius * 0.55],
    [-half * 0.9, radius, radius],
    [half * 0.9, radius, radius],
    [half, radius * 0.55, radius * 0.55],
  ]),
});
