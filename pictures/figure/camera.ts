import { at, move, place, turnX, turnY, turnZ, type Placement } from "./placement";
import type { Point, Vector } from "./vectors";

export type View = {
  /** −20 turns the robot a little to the right of the picture, +20 to the left. */
  yaw?: number;
  /** Looks down on it. */
  pitch?: number;
  roll?: number;
  /** The place that lands on (x, y) of the picture, and the pixels that a metre has there. */
  look?: Vector;
  scale?: number;
  x?: number;
  y?: number;
};

export type Camera = {
  world: Placement;
  scale: number;
  /** Pixels for a metre at a depth. */
  zoom: (depth: number) => number;
  see: (point: Vector) => Point;
  /** Where a point of the world lies for the camera, and on the picture. */
  inView: (point: Vector) => Vector;
};

/** Metres between the camera and what it looks at. */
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
