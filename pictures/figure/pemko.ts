import type { Material } from "./light";
import { rings } from "./part";
import { chestLamp, eyes, hoop, type BodyPart, type Skin } from "./skin";

const shell: Material = { colour: "#5A78A6", gloss: 26, shine: 0.2 };
const pearl: Material = { colour: "#D5DCE8", gloss: 22, shine: 0.14 };
const joint: Material = { colour: "#262B38", gloss: 30, shine: 0.28 };
const visor: Material = { colour: "#0A0B0F", gloss: 60, shine: 0.5 };
const lamp = { colour: "#7CC0FF", glow: "#3E9BFF" };

const ear = (s: 1 | -1): BodyPart => ({
  bone: "head",
  axis: "x",
  material: joint,
  lift: -0.02,
  rings: rings([
    [0.09 * s, 0.03, 0.03, 0.1],
    [0.122 * s, 0.034, 0.034, 0.1],
    [0.13 * s, 0.028, 0.028, 0.1],
    [0.134 * s, 0.01, 0.01, 0.1],
  ]),
});

/** Compact and round: a slate-blue shell, a wide dome with two ring eyes, blue light. */
export const pemko: Skin = {
  girth: { arm: 1.08, fore: 1.16, thigh: 1.04, shin: 1.2, foot: 1.06 },
  bones: {
    hip: 0.098,
    thigh: 0.29,
    shin: 0.285,
    waist: 0.105,
    chest: 0.3,
    shoulder: [0.2, 0.225],
    upper: 0.2,
    fore: 0.2,
    neck: 0.018,
    headSize: 1.07,
    handSize: 1.08,
  },
  materials: { shell, sleeve: pearl, hand: pearl, joint },
  trunk: (mood) => [
    {
      bone: "neck",
      material: joint,
      rings: rings([
        [-0.03, 0.07, 0.066],
        [0, 0.06, 0.058],
        [0.05, 0.058, 0.056],
      ]),
      marks: [hoop(1.1)],
    },
    ear(1),
    ear(-1),
    {
      bone: "head",
      material: shell,
      lift: 0.05,
      rings: rings([
        [-0.002, 0.05, 0.05, 0, 0.004, 2.2],
        [0.008, 0.078, 0.076, 0, 0.006],
        [0.045, 0.108, 0.1, 0, 0.006, 2.4],
        [0.1, 0.12, 0.11, 0, 0.004, 2.4],
        [0.155, 0.11, 0.102, 0, 0, 2.3],
        [0.196, 0.078, 0.074, 0, -0.004, 2.2],
        [0.213, 0.04, 0.038, 0, -0.004, 2.1],
        [0.218, 0.004, 0.004, 0, -0.004, 2],
      ]),
      marks: [
        { panel: { u: [1.55, 4.25], angles: [30, 150], corner: 2.7 }, material: visor },
        { panel: { u: [2.7, 4.15], angles: [36, 144], corner: 2.6 }, sheen: 0.28 },
        ...eyes({ u: 2.8, angles: [69, 111], size: [0.042, 0.042], core: "#101626" }, mood, lamp),
      ],
    },
    {
      bone: "chest",
      material: joint,
      lift: -0.03,
      rings: rings([
        [-0.1, 0.1, 0.084, 0, 0, 2.4],
        [-0.04, 0.104, 0.086, 0, 0, 2.4],
        [0.06, 0.11, 0.088, 0, 0, 2.4],
      ]),
      marks: [hoop(0.6), hoop(1.1)],
    },
    {
      bone: "chest",
      material: shell,
      belt: 0.5,
      rings: rings([
        [0.006, 0.1, 0.084, 0, 0.002, 2.4],
        [0.02, 0.126, 0.104, 0, 0.004, 2.4],
        [0.09, 0.156, 0.128, 0, 0.01, 2.3],
        [0.165, 0.166, 0.132, 0, 0.01, 2.3],
        [0.23, 0.152, 0.118, 0, 0.004, 2.3],
        [0.275, 0.116, 0.092, 0, -0.002],
        [0.298, 0.078, 0.07, 0, -0.004, 2.2],
        [0.303, 0.06, 0.056, 0, -0.004, 2.2],
      ]),
      marks: [
        {
          groove: [
            [0.6, 20],
            [1.6, 40],
            [2.2, 62],
            [2.4, 90],
            [2.2, 118],
            [1.6, 140],
            [0.6, 160],
          ],
          opacity: 0.5,
        },
        { lamp: [3.35, 90], size: [0.056, 0.056], core: "#24395F", ...chestLamp(lamp, mood) },
      ],
    },
    {
      bone: "pelvis",
      material: joint,
      lift: -0.01,
      rings: rings([
        [-0.075, 0.036, 0.05, 0, 0, 2.4],
        [-0.05, 0.068, 0.076, 0, 0, 2.6],
        [0, 0.108, 0.094, 0, 0, 2.8],
        [0.034, 0.12, 0.096, 0, 0, 2.8],
        [0.054, 0.108, 0.086, 0, 0, 2.6],
      ]),
    },
  ],
};
