import { distance } from "./camera";
import { lit, toHex, type Material } from "./light";
import { closed } from "./outline";
import { rings } from "./part";
import type { Item } from "./scene";
import type { Shape } from "./shapes";
import { drawShell } from "./shell";
import { between, cross, dot, minus, plus, times, unit, type Vector } from "./vectors";

export const materials = {
  steel: { colour: "#7C8598", gloss: 30, shine: 0.25 },
  paint: { colour: "#2B2F38", gloss: 20, shine: 0.12 },
  strap: { colour: "#EA9659", gloss: 10, shine: 0.05 },
  crate: { colour: "#3A404D", gloss: 12, shine: 0.05 },
  foam: { colour: "#14161C", gloss: 6, shine: 0.02 },
  pearl: { colour: "#D9DEE8", gloss: 26, shine: 0.2 },
  rubber: { colour: "#2A2E38", gloss: 18, shine: 0.25 },
  lamp: { colour: "#FFFFFF", gloss: 4, shine: 1 },
} satisfies Record<string, Material>;
export type MaterialName = keyof typeof materials;

/** A round bar from p to q. */
export function bar(p: Vector, q: Vector, radius: number, material: MaterialName = "steel", lift = 0): Item {
  const way = minus(q, p);
  const length = Math.hypot(...way);
  const y = times(way, 1 / length);
  const x = unit(cross(Math.abs(y[1]) > 0.9 ? [0, 0, 1] : [0, 1, 0], y));
  const shape = rings([
    [0, radius * 0.7, radius * 0.7],
    [radius * 0.4, radius, radius],
    [length - radius * 0.4, radius, radius],
    [length, radius * 0.7, radius * 0.7],
  ]);
  const part = { material: materials[material], lift, rings: shape };
  return (camera) => [drawShell(part, { x, y, z: cross(x, y), origin: p }, camera)];
}

const corners = [
  [-1, -1],
  [1, -1],
  [1, 1],
  [-1, 1],
] as const;

/** The six faces of a box, each as its four corners. */
const boxFaces = ([x, y, z]: Vector, [w, h, d]: Vector) =>
  [-1, 1].flatMap((s) => [
    corners.map(([a, b]): Vector => [x + (s * w) / 2, y + (a * h) / 2, z + (b * d) / 2]),
    corners.map(([a, b]): Vector => [x + (a * w) / 2, y + (s * h) / 2, z + (b * d) / 2]),
    corners.map(([a, b]): Vector => [x + (a * w) / 2, y + (b * h) / 2, z + (s * d) / 2]),
  ]);

/** A box with its centre at p. */
export function block(p: Vector, size: Vector, material: MaterialName = "crate", lift = 0): Item {
  return (camera) => {
    const centre = camera.inView(p);
    const shapes = boxFaces(p, size).flatMap((face): Shape[] => {
      const points = face.map(camera.inView);
      const heart = between(points[0]!, points[2]!, 0.5);
      const normal = unit(minus(heart, centre));
      if (dot(normal, minus([0, 0, distance], heart)) <= 0) return [];
      const byHeight = [...points].sort((a, b) => a[1] - b[1] || a[0] - b[0]);
      const [bottom, top] = [byHeight[0]!, byHeight[3]!];
      const colour = (place: Vector) => toHex(plus(lit(normal, materials[material], place), [0.012, 0.0132, 0.0168]));
      const stops = [
        [0, colour(top)],
        [1, colour(bottom)],
      ] as const;
      const d = closed(points.map(camera.see));
      return [
        { d, fill: { from: camera.see(top), to: camera.see(bottom), stops } },
        { d, stroke: "#FFFFFF", width: camera.scale / 420, opacity: 0.07 },
      ];
    });
    return [{ depth: centre[2] + lift, shapes }];
  };
}

type Patch = { radius: number; colour: string; opacity: number; depth?: number };

/** Light or shadow on the floor: a soft round patch. */
export function patch([x, z]: readonly [number, number], { radius, colour, opacity, depth = -50 }: Patch): Item {
  return ({ inView, see, zoom }) => {
    const centre = inView([x, 0, z]);
    const way = minus(inView([x, 0, z + 1]), centre);
    const wide = radius * zoom(centre[2]);
    const squash = Math.max(0.06, Math.abs(way[1]) / Math.hypot(...way));
    return [{ depth, shapes: [{ halo: { centre: see(centre), radii: [wide, wide * squash] }, colour, opacity }] }];
  };
}

/** The pool of light that a figure stands in. */
export const floor = (radius = 1.5, opacity = 0.24) =>
  patch([0, 0], { radius, colour: "#93A9D6", opacity, depth: -52 });

/** The lifting frame, its hook and the sling to the robot's back, `drop` metres below the beam. */
export function rack({ width = 1.16, height = 2.12, drop = 0.5, back = -0.16 } = {}) {
  const x = width / 2;
  return [
    ...[-x, x].flatMap((side) => [
      bar([side, 0.05, back - 0.42], [side, 0.05, back + 0.5], 0.028, "paint", -0.3),
      bar([side, 0.05, back], [side, height, back], 0.026, "steel", -0.4),
      bar([side, 0.62, back], [side, 0.07, back + 0.38], 0.014, "steel", -0.3),
    ]),
    bar([-x - 0.05, height, back], [x + 0.05, height, back], 0.034, "steel", -0.35),
    bar([0, height, back], [0, height - 0.14, back], 0.014, "paint", -0.34),
    ...[-0.13, 0.13].map((side) =>
      bar([0, height - 0.12, back], [side, height - drop, back + 0.04], 0.011, "strap", -0.3),
    ),
  ];
}

const crateSize = { width: 0.92, depth: 0.78, height: 0.66, wall: 0.045 };

/** The shipping case: base, three walls, foam, a seat of a given height, and the front wall let down as a ramp. */
export function crate({ seat = 0 } = {}) {
  const { width, depth, height, wall } = crateSize;
  const [x, z] = [width / 2, depth / 2];
  return [
    block([0, 0.03, 0], [width, 0.06, depth], "crate", -3),
    block([0, 0.064, 0], [width - 0.12, 0.01, depth - 0.1], "foam", -2.9),
    block([0, height / 2, -z], [width, height, wall], "crate", -2.8),
    block([x, height / 2, 0], [wall, height, depth], "crate", -2.6),
    block([-x, height / 2, 0], [wall, height, depth], "crate", 1.5),
    block([0, 0.015, z + height / 2 + 0.03], [width, 0.03, height], "crate", -2.7),
    ...(seat ? [block([0, seat / 2 + 0.06, -z + 0.2], [width - 0.16, seat, 0.32], "foam", -2.5)] : []),
  ];
}

/** A home router with its aerials up. */
export const router = () => [
  block([0, 0.05, 0], [0.5, 0.07, 0.3], "pearl"),
  ...[-0.2, 0.2].map((x) => bar([x, 0.07, -0.12], [x, 0.24, -0.14], 0.014, "steel", -0.2)),
  ...[-0.12, -0.06, 0].map((x) => bar([x, 0.05, 0.152], [x + 0.025, 0.05, 0.152], 0.008, "lamp", 0.3)),
];
