import { hand } from "./hand";
import { partOf, pin, type Limb } from "./limb";
import { rings } from "./part";
import type { BodyPart } from "./skin";

export function arm(limb: Limb): BodyPart[] {
  const { side, s } = limb;
  const {
    bones,
    girth,
    materials: { shell, sleeve, joint },
  } = limb.skin;
  const part = partOf(limb);
  return [
    {
      bone: `girdle${side}`,
      axis: "x",
      material: joint,
      lift: -0.05,
      rings: rings(
        [
          [-0.07 * s, 0.045, 0.045],
          [-0.03 * s, 0.05, 0.05],
          [0.02 * s, 0.045, 0.045],
        ],
        1,
        girth.arm,
      ),
    },
    part(
      "upper",
      shell,
      rings(
        [
          [0.058, 0.006, 0.008, -0.004, 0, 2, 0],
          [0.053, 0.028, 0.032, -0.003, 0, 2.1, -0.1],
          [0.032, 0.046, 0.053, 0, 0, 2.15, -0.15],
          [-0.004, 0.052, 0.06, 0.002, 0, 2.2, -0.25],
          [-0.04, 0.049, 0.056, 0.003, 0, 2.2, -0.35],
          [-0.056, 0.043, 0.049, 0.003, 0, 2.2, -0.45],
        ],
        girth.arm,
        girth.arm,
      ),
      { lift: 0.01 },
    ),
    part(
      "upper",
      sleeve,
      rings(
        [
          [-0.03, 0.041, 0.045],
          [-0.12, 0.042, 0.046],
          [-0.2, 0.038, 0.041],
          [-0.25, 0.03, 0.034],
        ],
        bones.upper / 0.265,
        girth.arm,
      ),
    ),
    pin(`fore${side}`, joint, 0.032 * girth.fore, 0.036 * girth.fore),
    part(
      "fore",
      shell,
      rings(
        [
          [0.005, 0.03, 0.034, 0, 0, 2.4, 0.2, -0.3],
          [-0.02, 0.042, 0.046, 0, 0.001, 2.4, 0.15, -0.25],
          [-0.08, 0.045, 0.049, 0, 0.003, 2.4],
          [-0.15, 0.039, 0.042, 0, 0.002, 2.4],
          [-0.195, 0.031, 0.034],
          [-0.205, 0.026, 0.029],
        ],
        bones.fore / 0.235,
        girth.fore,
      ),
      {
        marks: [
          {
            groove: [
              [1.2, 90 + s * 60],
              [4.4, 90 + s * 60],
            ],
            opacity: 0.4,
          },
        ],
      },
    ),
    ...hand(limb),
  ];
}
