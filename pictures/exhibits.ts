import type { Material } from "./figure/light";
import { rings } from "./figure/part";
import { block, patch } from "./figure/props";
import type { Item } from "./figure/scene";
import { drawShell } from "./figure/shell";
import type { Vector } from "./figure/vectors";

/** A round object: its radius at each height. */
type Exhibit = { material: Material; profile: readonly (readonly [height: number, radius: number])[] };

export const vase: Exhibit = {
  material: { colour: "#C9784E", gloss: 18, shine: 0.16 },
  profile: [
    [0, 0.07],
    [0.02, 0.075],
    [0.05, 0.05],
    [0.12, 0.11],
    [0.24, 0.17],
    [0.34, 0.185],
    [0.43, 0.15],
    [0.5, 0.08],
    [0.56, 0.055],
    [0.63, 0.06],
    [0.66, 0.085],
    [0.68, 0.08],
  ],
};

export const globe: Exhibit = {
  material: { colour: "#7E8FA8", gloss: 40, shine: 0.4 },
  profile: Array.from({ length: 11 }, (_, i) => {
    const turn = (Math.PI * i) / 10;
    return [0.22 - 0.22 * Math.cos(turn), Math.max(0.004, 0.22 * Math.sin(turn))] as const;
  }),
};

function turned({ material, profile }: Exhibit, [x, y, z]: Vector): Item {
  const shape = rings(profile.map(([height, radius]) => [height * 0.86, radius * 0.86, radius * 0.86] as const));
  const axes = { x: [1, 0, 0], y: [0, 1, 0], z: [0, 0, 1], origin: [x, y, z] } as const;
  return (camera) => [drawShell({ material, lift: 0.2, rings: shape }, axes, camera)];
}

export const exhibitOnStand = (x: number, z: number, height: number, exhibit = vase) => [
  patch([x, z], { radius: 0.34, colour: "#04050A", opacity: 0.85, depth: -50 }),
  block([x, height / 2, z], [0.34, height, 0.34], "crate", -0.4),
  block([x, height - 0.012, z], [0.38, 0.024, 0.38], "pearl", -0.3),
  turned(exhibit, [x, height, z]),
];
