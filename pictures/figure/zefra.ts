import type { Material } from "./light";
import { rings } from "./part";
import { chestLamp, eyes, hoop, type Skin } from "./skin";

const shell: Material = { colour: "#E9ECF2", gloss: 28, shine: 0.2 };
const dark: Material = { colour: "#3A3F4B", gloss: 22, shine: 0.2 };
const joint: Material = { colour: "#23262E", gloss: 30, shine: 0.28 };
const visor: Material = { colour: "#0A0B0F", gloss: 60, shine: 0.5 };
const lamp = { colour: "#F7FAFF", glow: "#BFD8FF" };

/** Tall and athletic: a pearl shell on graphite joints, one tall visor, white light. */
export const zefra: Skin = {
  girth: { arm: 1, fore: 1, thigh: 1, shin: 1, foot: 1 },
  bones: {
    hip: 0.094,
    thigh: 0.41,
    shin: 0.4,
    waist: 0.12,
    chest: 0.355,
    shoulder: [0.19, 0.285],
    upper: 0.265,
    fore: 0.235,
    neck: 0.04,
    headSize: 1.06,
    handSize: 1,
  },
  materials: { shell, sleeve: dark, hand: dark, joint },
  trunk: (mood) => [
    {
      bone: "neck",
      material: joint,
      rings: rings([
        [-0.03, 0.052, 0.052],
        [0, 0.045, 0.046],
        [0.07, 0.043, 0.045],
      ]),
      marks: [hoop(0.9), hoop(1.35)],
    },
    {
      bone: "head",
      material: shell,
      lift: 0.05,
      rings: rings([
        [0, 0.03, 0.045, 0, 0.004, 2.2],
        [0.01, 0.052, 0.07, 0, 0.006],
        [0.05, 0.074, 0.096, 0, 0.008, 2.5],
        [0.12, 0.085, 0.107, 0, 0.004, 2.6],
        [0.18, 0.083, 0.103, 0, -0.002, 2.5],
        [0.222, 0.066, 0.082, 0, -0.006],
        [0.243, 0.036, 0.046, 0, -0.008, 2.1],
        [0.248, 0.004, 0.006, 0, -0.008, 2],
      ]),
      marks: [
        {
          groove: [
            [1, 10],
            [2.4, 6],
            [4.2, 12],
            [5.1, 28],
            [5.6, 55],
            [5.75, 90],
            [5.6, 125],
            [5.1, 152],
            [4.2, 168],
            [2.4, 174],
            [1, 170],
          ],
          opacity: 0.4,
        },
        { panel: { u: [1.2, 4.55], angles: [35, 145], corner: 3.4 }, material: visor },
        { panel: { u: [2.6, 4.45], angles: [39, 141], corner: 3.2 }, sheen: 0.3 },
        ...eyes({ u: 2.95, angles: [68, 112], size: [0.018, 0.034], corner: 2.5 }, mood, lamp),
      ],
    },
    {
      bone: "chest",
      material: joint,
      lift: -0.03,
      rings: rings([
        [-0.11, 0.088, 0.07, 0, 0, 2.6],
        [-0.05, 0.09, 0.072, 0, 0, 2.6],
        [0.02, 0.096, 0.074, 0, 0, 2.6],
        [0.1, 0.1, 0.078, 0, 0, 2.6],
      ]),
      marks: [hoop(0.8), hoop(1.3), hoop(1.8)],
    },
    {
      bone: "chest",
      material: shell,
      belt: 0.6,
      rings: rings([
        [0.045, 0.085, 0.068, 0, 0.002, 2.3],
        [0.058, 0.11, 0.088, 0, 0.004, 2.3],
        [0.13, 0.136, 0.106, 0, 0.008, 2.3],
        [0.215, 0.156, 0.118, 0, 0.012, 2.2],
        [0.28, 0.159, 0.11, 0, 0.006, 2.2],
        [0.325, 0.132, 0.09, 0, -0.002, 2.2],
        [0.35, 0.086, 0.068, 0, -0.006],
        [0.357, 0.062, 0.052, 0, -0.006, 2.2],
      ]),
      marks: [
        {
          groove: [
            [5.6, 52],
            [4.2, 60],
            [3, 66],
            [1.6, 74],
            [0.8, 82],
          ],
        },
        {
          groove: [
            [5.6, 128],
            [4.2, 120],
            [3, 114],
            [1.6, 106],
            [0.8, 98],
          ],
        },
        { lamp: [3.4, 90], size: [0.058, 0.011], corner: 4, ...chestLamp(lamp, mood) },
      ],
    },
    {
      bone: "pelvis",
      material: dark,
      lift: -0.01,
      rings: rings([
        [-0.085, 0.03, 0.045, 0, 0, 2.4],
        [-0.06, 0.06, 0.07, 0, 0, 2.6],
        [0, 0.1, 0.086, 0, 0, 2.8],
        [0.04, 0.112, 0.088, 0, 0, 2.8],
        [0.062, 0.1, 0.078, 0, 0, 2.6],
      ]),
    },
  ],
};
