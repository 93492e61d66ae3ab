import { poses } from "./figure/poses";
import { rack, sling } from "./figure/rack";
import { robot } from "./figure/robot";
import type { Line } from "./picture";

/** The robots of the smaller product line are drawn larger. */
export const growth = { zefra: 1, pemko: 1.2 };

/**
 * Where to look and how large to draw, so that a standing robot of each product line has the same size in a picture.
 */
export const standing = (line: Line, scale: number) => ({
  scale: scale * growth[line],
  look: [0, line === "zefra" ? 0.86 : 0.68, 0] as const,
});

/** Like `standing`, for a robot that lies on the floor with its head to the left. */
export const lying = (line: Line, scale: number) => ({
  yaw: -66,
  pitch: 24,
  scale: scale * growth[line],
  look: [0, 0.16, 0.04] as const,
});

/** In metres: the heights of the shoulders, and of the bar that lifts the robot. */
const slings = {
  zefra: { shoulders: 1.27, lifter: 1.8 },
  pemko: { shoulders: 0.9, lifter: 1.42 },
};

/** The sling for a robot whose feet are `lift` metres above the ground. */
export function slingOf(line: Line, lift = 0) {
  const { shoulders, lifter } = slings[line];
  return sling({ shoulders: shoulders + lift, lifter: lifter + lift });
}

/** The robot in its sling, with its feet above the ground. */
export const hanging = (line: Line) => [...rack(), ...slingOf(line, 0.2), robot(line, poses.hang, { lift: 0.2 })];
