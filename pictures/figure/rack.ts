import { bar } from "./props";

const width = 1.2;
const height = 2.2;
/** The frame stands behind the robot, so that the straps reach its shoulder blades without touching its head. */
const plane = -0.15;

type Sling = {
  /** The height at which the straps hold the shoulders. */
  shoulders: number;
  /** The height of the lifting bar, over the head. */
  lifter: number;
};

/** A bar as wide as the shoulders hangs from the beam, with a vertical strap to each shoulder. */
export const sling = ({ shoulders, lifter }: Sling) => [
  bar([0, height, plane], [0, lifter, plane], 0.012, "paint", -0.36),
  bar([-0.24, lifter, plane], [0.24, lifter, plane], 0.02, "steel", -0.34),
  ...[-0.19, 0.19].map((side) => bar([side, lifter, plane], [side, shoulders, plane + 0.06], 0.012, "strap", -0.33)),
];

/** The lifting frame, on four feet. */
export const rack = () => [
  ...[-width / 2, width / 2].flatMap((side) => [
    bar([side, 0.03, plane - 0.5], [side, 0.03, plane + 0.5], 0.028, "paint", -0.3),
    bar([side, 0.05, plane], [side, height, plane], 0.026, "steel", -0.4),
    bar([side, 0.6, plane], [side, 0.05, plane + 0.4], 0.014, "steel", -0.3),
  ]),
  bar([-width / 2 - 0.06, height, plane], [width / 2 + 0.06, height, plane], 0.034, "steel", -0.35),
];
