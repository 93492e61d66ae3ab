import type { Material } from "./light";
import { rings } from "./part";
import type { Skin } from "./skin";

const wood: Material = { colour: "#C98F6B", gloss: 8, shine: 0.03 };
const hand: Material = { colour: "#E3B99B", gloss: 8, shine: 0.04 };
const joint: Material = { colour: "#DDB08F", gloss: 8, shine: 0.04 };

/** A wooden mannequin, which represents people without looking like anybody. */
export const mannequin: Skin = {
  girth: { arm: 0.86, fore: 0.84, thigh: 0.94, shin: 0.9, foot: 0.94 },
  bones: {
    hip: 0.088,
    thigh: 0.42,
    shin: 0.41,
    waist: 0.13,
    chest: 0.35,
    shoulder: [0.172, 0.29],
    upper: 0.28,
    fore: 0.245,
    neck: 0.05,
    headSize: 0.94,
    handSize: 0.95,
  },
  materials: { shell: wood, sleeve: wood, hand, joint },
  trunk: () => [
    {
      bone: "neck",
      material: joint,
      rings: rings([
        [-0.03, 0.056, 0.054],
        [0, 0.047, 0.048],
        [0.08, 0.045, 0.048],
      ]),
    },
    {
      bone: "head",
      material: joint,
      lift: 0.05,
      rings: rings([
        [0, 0.03, 0.04, 0, 0.022],
        [0.015, 0.05, 0.062, 0, 0.016],
        [0.07, 0.07, 0.088, 0, 0.008],
        [0.14, 0.078, 0.098],
        [0.2, 0.07, 0.088, 0, -0.006],
        [0.235, 0.036, 0.046, 0, -0.008],
        [0.243, 0.004, 0.006, 0, -0.008],
      ]),
    },
    {
      bone: "chest",
      material: wood,
      rings: rings([
        [-0.2, 0.1, 0.08],
        [-0.1, 0.112, 0.086],
        [0.02, 0.112, 0.086],
        [0.14, 0.138, 0.1],
        [0.25, 0.158, 0.104],
        [0.31, 0.13, 0.086],
        [0.345, 0.07, 0.06],
        [0.355, 0.05, 0.045],
      ]),
    },
  ],
};
