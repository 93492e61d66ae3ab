import { at, move, place, turnX, turnY, turnZ, type Placement } from "./placement";
import type { Point, Vector } from "./vectors";

export type View = {
  /** In degrees. −20 turns the robot a little to the right of the picture, +20 to the left. */
  yaw?: number;
  /** In degrees: how steeply the camera looks down. */
  pitch?: number;
  roll?: number;
  /** The point of the scene that is drawn at (x, y). */
  look?: Vector;
  x?: number;
  y?: number;
  /** The pixels per metre at the point `look`. */
  scale?: number;
};

export type Camera = {
  world: Placement;
  scale: number;
  /** The pixels per metre at this depth. */
  zoom: (depth: number) => number;
  see: (point: Vector) => Point;
  /** Converts a point of the scene to the camera's coordinates. `see` then returns its place on the picture. */
  inView: (point: Vector) => Vector;
};

/** In metres: the distance from the camera to the point that it looks at. */
export const distance = 7;

export function createCamera({ yaw = 0, pitch = 4, roll = 0, look = [0, 0.85, 0], scale = 400, x = 0, y = 0 }: View) {
  const world = place(turnZ(roll), turnX(pitch), turnY(-yaw), move(-look[0], -look[1], -look[2]));
  const zoom = (depth: number) => (scale * distance) / (distance - depth);
  const camera: Camera = {
    world,
    scale,
    zoom,
    see: (point) => [x + point[0] * zoom(point[2]), y - point[1] * zoom(point[2])],
    inView: (point) => at(world, point),
  };
  return camera;
}
