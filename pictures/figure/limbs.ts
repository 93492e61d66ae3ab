import type { Material } from "./light";
import { rings, type Part, type Ring } from "./part";
import { fingers, sides, type LimbBone, type Side } from "./skeleton";
import type { BodyPart, Skin } from "./skin";

/** Limbs are drawn for the left side; the right one is its mirror. */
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

type Limb = { skin: Skin; isFine: boolean; side: Side; s: 1 | -1 };

const partOf =
  ({ side, s }: Limb) =>
  (bone: LimbBone, material: Material, rows: Ring[], more?: Partial<Part> & { isUnder?: true }): BodyPart => ({
    bone: `${bone}${side}`,
    material,
    rings: mirrored(rows, s),
    ...more,
  });

const pin = (bone: BodyPart["bone"], material: Material, radius: number, half: number): BodyPart => ({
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

function hand(limb: Limb): BodyPart[] {
  const { hand, joint } = limb.skin.materials;
  const part = partOf(limb);
  const mitten = () => [
    part(
      "finger1",
      joint,
      rings([
        [0.01, 0.012, 0.036, 0, -0.01, 2.8],
        [-0.03, 0.012, 0.037, 0, -0.01, 2.8],
        [-0.044, 0.01, 0.034, 0, -0.01, 2.6],
      ]),
    ),
    part(
      "tip1",
      joint,
      rings([
        [0.004, 0.011, 0.035, 0, -0.01, 2.8],
        [-0.025, 0.01, 0.031, 0, -0.01, 2.6],
        [-0.042, 0.004, 0.018, 0, -0.008, 2.2],
      ]),
    ),
  ];
  const singleFingers = () =>
    fingers.flatMap((_, i) => {
      const length = [0.95, 1.05, 1, 0.82][i]!;
      return [
        part(
          `finger${i}`,
          joint,
          rings([
            [0.004, 0.0085, 0.0085],
            [-0.02, 0.0095, 0.0092],
            [-0.042, 0.0085, 0.0085],
          ]),
        ),
        part(
          `tip${i}`,
          joint,
          rings([
            [0.004, 0.0082, 0.0082],
            [-0.018 * length, 0.0088, 0.0085],
            [-0.036 * length, 0.0075, 0.0075],
            [-0.043 * length, 0.003, 0.003],
          ]),
        ),
      ];
    });
  return [
    part(
      "hand",
      joint,
      rings([
        [0.035, 0.022, 0.024],
        [0, 0.021, 0.024],
        [-0.02, 0.018, 0.026],
      ]),
    ),
    part(
      "hand",
      hand,
      rings([
        [-0.012, 0.012, 0.022, 0, 0, 2.6],
        [-0.03, 0.0165, 0.034, 0, 0.002, 2.8],
        [-0.065, 0.017, 0.0425, 0, 0, 3],
        [-0.092, 0.014, 0.042, 0, 0, 3],
        [-0.098, 0.009, 0.036, 0, 0, 2.8],
      ]),
    ),
    part(
      "thumb",
      joint,
      rings([
        [0.004, 0.008, 0.009],
        [-0.01, 0.0105, 0.0115],
        [-0.04, 0.0095, 0.0105],
        [-0.058, 0.008, 0.009],
        [-0.066, 0.003, 0.004],
      ]),
    ),
    ...(limb.isFine ? singleFingers() : mitten()),
  ];
}

function arm(limb: Limb): BodyPart[] {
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

function leg(limb: Limb): BodyPart[] {
  const { side, s } = limb;
  const {
    bones,
    girth,
    materials: { shell, joint },
  } = limb.skin;
  const part = partOf(limb);
  return [
    part(
      "thigh",
      joint,
      rings(
        [
          [0.06, 0.02, 0.03],
          [0.04, 0.055, 0.06],
          [-0.02, 0.066, 0.074],
          [-0.1, 0.06, 0.07],
        ],
        bones.thigh / 0.41,
        girth.thigh,
      ),
      { isUnder: true },
    ),
    part(
      "thigh",
      shell,
      rings(
        [
          [0.01, 0.056, 0.066, 0.004, 0, 2.2, 0.62],
          [-0.004, 0.071, 0.083, 0.006, 0, 2.2, 0.58],
          [-0.07, 0.078, 0.09, 0.005, 0.003, 2.2, 0.3],
          [-0.17, 0.072, 0.084, 0.001, 0.006, 2.2, 0.08],
          [-0.27, 0.061, 0.07, 0, 0.006, 2.4],
          [-0.335, 0.053, 0.059, 0, 0.004, 2.3, 0, 0.1],
          [-0.352, 0.044, 0.049, 0, 0.002, 2.2, 0, 0.12],
        ],
        bones.thigh / 0.41,
        girth.thigh,
      ),
      {
        belt: 0.45,
        marks: [
          {
            groove: [
              [1.2, 90 - s * 48],
              [3, 90 - s * 52],
              [5, 90 - s * 40],
            ],
            opacity: 0.4,
          },
        ],
      },
    ),
    pin(`shin${side}`, joint, 0.046 * girth.shin, 0.05 * girth.shin),
    part(
      "shin",
      shell,
      rings(
        [
          [0.012, 0.036, 0.036, 0, 0.012, 2.4, 0, 0.5],
          [-0.004, 0.05, 0.052, 0, 0.008, 2.4, 0, 0.5],
          [-0.07, 0.057, 0.063, 0, -0.003, 2.4, 0, 0.25],
          [-0.15, 0.055, 0.065, 0, -0.01, 2.4, 0, 0.05],
          [-0.25, 0.043, 0.05, 0, -0.007, 2.4],
          [-0.33, 0.035, 0.039, 0, -0.001],
          [-0.345, 0.029, 0.032],
        ],
        bones.shin / 0.4,
        girth.shin,
      ),
      { belt: 0.45 },
    ),
    part(
      "shin",
      shell,
      rings(
        [
          [0.05, 0.01, 0.008, 0, 0.026, 2.4],
          [0.04, 0.03, 0.022, 0, 0.026, 2.4],
          [0, 0.04, 0.03, 0, 0.026, 2.5],
          [-0.035, 0.035, 0.026, 0, 0.028, 2.5],
          [-0.05, 0.012, 0.01, 0, 0.03, 2.4],
        ],
        girth.shin,
        girth.shin,
      ),
      { lift: 0.02 },
    ),
    part(
      "foot",
      joint,
      rings(
        [
          [0.07, 0.026, 0.028],
          [0.03, 0.027, 0.03],
          [-0.01, 0.034, 0.04],
          [-0.04, 0.036, 0.044],
        ],
        1,
        girth.shin,
      ),
    ),
    {
      bone: `foot${side}`,
      axis: "z",
      material: joint,
      rings: rings(
        [
          [-0.088, 0.02, 0.007, 0, -0.077, 3],
          [-0.08, 0.04, 0.009, 0, -0.076, 3.2],
          [0, 0.048, 0.009, 0, -0.076, 3.2],
          [0.09, 0.053, 0.009, 0, -0.076, 3.2],
          [0.15, 0.046, 0.009, 0, -0.076, 3],
          [0.165, 0.018, 0.007, 0, -0.076, 2.8],
        ],
        girth.foot,
      ),
    },
    {
      bone: `foot${side}`,
      axis: "z",
      material: shell,
      lift: 0.06,
      rings: rings(
        [
          [-0.086, 0.014, 0.014, 0, -0.054, 2.5],
          [-0.078, 0.035, 0.028, 0, -0.046, 2.7],
          [-0.03, 0.045, 0.039, 0, -0.035, 2.7],
          [0.03, 0.049, 0.035, 0, -0.038, 2.7],
          [0.09, 0.051, 0.024, 0, -0.048, 2.7],
          [0.143, 0.043, 0.016, 0, -0.055, 2.6],
          [0.165, 0.018, 0.009, 0, -0.061, 2.4],
        ],
        girth.foot,
      ),
    },
  ];
}

/** Arms and legs, which all figures share; from near by, `isFine` gives every finger its own shape. */
export const limbs = (skin: Skin, isFine: boolean) =>
  sides.flatMap(([side, s]) => [...arm({ skin, isFine, side, s }), ...leg({ skin, isFine, side, s })]);
