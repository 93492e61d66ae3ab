import { cos, plus, sin, times, type Vector } from "./vectors";

/** The position and the direction of an object inside another one: its three axes and its origin. */
export type Placement = { x: Vector; y: Vector; z: Vector; origin: Vector };

const turned = (x: Vector, y: Vector, z: Vector): Placement => ({ x, y, z, origin: [0, 0, 0] });

export const move = (x: number, y: number, z: number): Placement => ({
  ...turned([1, 0, 0], [0, 1, 0], [0, 0, 1]),
  origin: [x, y, z],
});
export const size = (k: number) => turned([k, 0, 0], [0, k, 0], [0, 0, k]);
export const turnX = (angle: number) => turned([1, 0, 0], [0, cos(angle), sin(angle)], [0, -sin(angle), cos(angle)]);
export const turnY = (angle: number) => turned([cos(angle), 0, -sin(angle)], [0, 1, 0], [sin(angle), 0, cos(angle)]);
export const turnZ = (angle: number) => turned([cos(angle), sin(angle), 0], [-sin(angle), cos(angle), 0], [0, 0, 1]);

const direction = ({ x, y, z }: Placement, [a, b, c]: Vector) => plus(plus(times(x, a), times(y, b)), times(z, c));

/** Converts a point of the object to the coordinates of the outer one. */
export const at = (placement: Placement, point: Vector) => plus(direction(placement, point), placement.origin);

/** The steps go from the outside to the inside: `place(move(…), turnY(…))` turns the object in its new place. */
export const place = (...steps: Placement[]) =>
  steps.reduce((outer, inner) => ({
    x: direction(outer, inner.x),
    y: direction(outer, inner.y),
    z: direction(outer, inner.z),
    origin: at(outer, inner.origin),
  }));
