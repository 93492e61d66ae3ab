import { place, move, turnX, turnY, type Placement } from "./placement";
import { bar, block, materials, type MaterialName } from "./props";
import { rings, type Part, type RingInput } from "./part";
import type { Item } from "./scene";
import { drawShell } from "./shell";

const solid =
  (rows: RingInput[], axis: Part["axis"], material: MaterialName, world: Placement, lift = 0): Item =>
  (camera) => [drawShell({ rings: rings(rows), axis, material: materials[material], lift }, world, camera)];

const key = (x: number, z: number, radius: number, material: MaterialName = "rubber", top = 0.165, lift = 0.3) =>
  bar([x, 0.1, z], [x, top, z], radius, material, lift);

const stick = (x: number, z: number) => [
  key(x, z, 0.118, "foam", 0.15),
  key(x, z, 0.05, "paint", 0.2, 0.34),
  bar([x, 0.195, z], [x, 0.23, z], 0.09, "rubber", 0.4),
];

/** Where the Home button's light lies on the gamepad. */
const home = { x: 0, z: -0.1 };
const homeLight: Item = ({ scale, see, inView }) => [
  {
    depth: 9,
    shapes: [
      {
        halo: { centre: see(inView([home.x, 0.2, home.z])), radii: [0.14 * scale, 0.12 * scale] },
        colour: "#BFE9DD",
        opacity: 0.8,
      },
    ],
  },
];

/** The hardware remote, ten times its size, its Home button alight. */
export const gamepad = () => [
  ...[-1, 1].map((s) =>
    solid(
      [
        [0.16, 0.13, 0.08],
        [0, 0.19, 0.14],
        [-0.22, 0.17, 0.14],
        [-0.42, 0.135, 0.12],
        [-0.5, 0.08, 0.07],
        [-0.525, 0.01, 0.01],
      ],
      "y",
      "pearl",
      place(move(s * 0.46, -0.02, 0.1), turnY(s * 15), turnX(-86)),
      -0.9,
    ),
  ),
  ...[-1, 1].map((s) =>
    solid(
      [
        [-0.17, 0.05, 0.05],
        [-0.13, 0.075, 0.07],
        [0.13, 0.075, 0.07],
        [0.17, 0.05, 0.05],
      ],
      "x",
      "paint",
      move(s * 0.46, 0.02, -0.27),
      -0.2,
    ),
  ),
  solid(
    [
      [-0.66, 0.05, 0.1],
      [-0.615, 0.11, 0.22],
      [-0.42, 0.14, 0.32],
      [0, 0.14, 0.3],
      [0.42, 0.14, 0.32],
      [0.615, 0.11, 0.22],
      [0.66, 0.05, 0.1],
    ],
    "x",
    "pearl",
    move(0, 0, 0),
  ),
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
  key(home.x, home.z, 0.052, "lamp"),
  homeLight,
];
