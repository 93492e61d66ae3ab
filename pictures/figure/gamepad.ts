import { rings, type Part, type RingInput } from "./part";
import { move, type Placement } from "./placement";
import { bar, block, materials, type MaterialName } from "./props";
import type { Item } from "./scene";
import { drawShell } from "./shell";

const solid =
  (rows: RingInput[], material: MaterialName, world: Placement, more: Partial<Part> = {}): Item =>
  (camera) => [drawShell({ rings: rings(rows), axis: "x", material: materials[material], ...more }, world, camera)];

const key = (x: number, z: number, radius: number, material: MaterialName = "rubber", top = 0.146, lift = 0.3) =>
  bar([x, 0.13, z], [x, top, z], radius, material, lift);

const stick = (x: number, z: number) => [
  key(x, z, 0.118, "foam", 0.14),
  key(x, z, 0.05, "paint", 0.2, 0.34),
  bar([x, 0.2, z], [x, 0.218, z], 0.09, "rubber", 0.4),
];

/** A lit button, with a glow around it. */
const alight = ([x, z]: readonly [number, number]): Item[] => [
  key(x, z, 0.052, "lamp"),
  ({ scale, see, inView }) => {
    const centre = see(inView([x, 0.2, z]));
    const halo = { centre, radii: [0.14 * scale, 0.12 * scale] as const };
    return [{ depth: 9, shapes: [{ halo, colour: "#DCE8FF", opacity: 0.8 }] }];
  },
];

/** A ring around the button that the user has to press. */
export const ringAround =
  ([x, z]: readonly [number, number]): Item =>
  ({ scale, see, inView }) => {
    const [left, top] = see(inView([x, 0.146, z]));
    const r = 0.13 * scale;
    const d = `M${left - r} ${top}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`;
    return [{ depth: 10, shapes: [{ d, stroke: "#EA9659", width: 2.5 }] }];
  };

/**
 * The gamepad's shape, from its middle to the right: the distance from the middle, the back edge, the front edge, and
 * half the height.
 */
const outline = [
  [0, -0.285, 0.265, 0.13],
  [0.13, -0.288, 0.27, 0.135],
  [0.25, -0.3, 0.3, 0.14],
  [0.35, -0.312, 0.4, 0.14],
  [0.44, -0.31, 0.53, 0.14],
  [0.52, -0.285, 0.61, 0.135],
  [0.595, -0.215, 0.635, 0.125],
  [0.66, -0.1, 0.6, 0.105],
  [0.7, 0.06, 0.53, 0.075],
  [0.72, 0.25, 0.42, 0.03],
] as const;

/** One shell with two grips, and the shoulder buttons behind it. */
const body = () => {
  const half = outline.map(
    ([x, back, front, height]) => [x, height, (front - back) / 2, 0, (front + back) / 2, 3.4] as const,
  );
  const left = half
    .slice(1)
    .reverse()
    .map(([x, ...rest]) => [-x, ...rest] as const);
  const shoulder = (s: number) =>
    solid(
      [
        [-0.17, 0.05, 0.05],
        [-0.13, 0.075, 0.07],
        [0.13, 0.075, 0.07],
        [0.17, 0.05, 0.05],
      ],
      "paint",
      move(s * 0.42, 0.02, -0.27),
      { lift: -0.2 },
    );
  return [shoulder(-1), shoulder(1), solid([...left, ...half], "pearl", move(0, 0, 0), { belt: 0.2 })];
};

export const homeButton = [0, -0.1] as const;
export const pairingButton = [0, 0.04] as const;

/** The hardware gamepad at ten times its size, with its Home button lit. */
export const gamepad = () => [
  ...body(),
  ...stick(-0.44, -0.07),
  ...stick(0.23, 0.14),
  block([-0.23, 0.145, 0.14], [0.2, 0.03, 0.066], "rubber", 0.3),
  block([-0.23, 0.146, 0.14], [0.066, 0.03, 0.2], "rubber", 0.301),
  key(0.45, -0.16, 0.04),
  key(0.54, -0.07, 0.04),
  key(0.45, 0.02, 0.04),
  key(0.36, -0.07, 0.04),
  key(-0.17, -0.12, 0.028),
  key(0.17, -0.12, 0.028),
  ...alight(homeButton),
];

/** The gamepad from below, with the pairing button and the screws of its shell. */
export const gamepadFromBelow = () => [
  ...body(),
  ...[-0.44, 0.44].flatMap((x) => [key(x, -0.12, 0.02, "steel", 0.14), key(x, 0.14, 0.02, "steel", 0.14)]),
  key(pairingButton[0], pairingButton[1], 0.05),
];
