import { partOf, type Limb } from "./limb";
import { rings } from "./part";
import { fingers } from "./skeleton";
import type { BodyPart } from "./skin";

export function hand(limb: Limb): BodyPart[] {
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
