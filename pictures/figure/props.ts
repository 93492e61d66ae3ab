import { distance } from "./camera";
import { lit, toHex, type Material } from "./light";
import { closedPath } from "./outline";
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
    [0, radius, radius],
    [length, radius, radius],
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
      const d = closedPath(points.map(camera.see));
      return [
        { d, fill: { from: camera.see(top), to: camera.see(bottom), stops } },
        { d, stroke: "#FFFFFF", width: camera.scale / 420, opacity: 0.07 },
      ];
    });
    return [{ depth: centre[2] + lift, shapes }];
  };
}

type Patch = { radius: number; colour: string; opacity: number; depth?: number };

/** A soft round patch of light or shadow on the floor. */
export function patch([x, z]: readonly [number, number], { radius, colour, opacity, depth = -50 }: Patch): Item {
  return ({ inView, see, zoom }) => {
    const centre = inView([x, 0, z]);
    const way = minus(inView([x, 0, z + 1]), centre);
    const wide = radius * zoom(centre[2]);
    const squash = Math.max(0.06, Math.abs(way[1]) / Math.hypot(...way));
    return [{ depth, shapes: [{ halo: { centre: see(centre), radii: [wide, wide * squash] }, colour, opacity }] }];
  };
}

/** The light on the floor around a figure. */
export const floor = (radius = 1.5, opacity = 0.24) =>
  patch([0, 0], { radius, colour: "#93A9D6", opacity, depth: -52 });

const crateSize = { width: 0.92, depth: 0.78, height: 0.66, wall: 0.045 };

/** The shipping case: a base, three walls, foam, a seat of this height, and the front wall as a ramp. */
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

/** A home router with its aerials up, on a stand of the given height. */
export const routerOnStand = (x: number, height: number) => [
  block([x, height / 2, 0], [0.3, height, 0.26], "crate", -1),
  block([x, height + 0.01, 0], [0.42, 0.02, 0.32], "paint", -0.9),
  block([x, height + 0.05, 0], [0.3, 0.05, 0.18], "pearl", -0.8),
  ...[-0.12, 0.12].map((side) =>
    bar([x + side, height + 0.07, -0.07], [x + side * 1.15, height + 0.23, -0.08], 0.01, "steel", -0.85),
  ),
  ...[-0.09, -0.05, -0.01].map((side) =>
    bar([x + side, height + 0.05, 0.092], [x + side + 0.018, height + 0.05, 0.092], 0.006, "lamp", -0.7),
  ),
];
