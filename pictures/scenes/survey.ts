import { closedPath } from "../figure/outline";
import { poses } from "../figure/poses";
import { block, patch } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene, type Item } from "../figure/scene";
import type { Vector } from "../figure/vectors";
import { softLight } from "../paint";
import { forEachLine, type Pictures } from "../picture";

const [width, height] = [1280, 500];
const view = { yaw: -24, pitch: 28, scale: 140, look: [0, 0.5, 0], x: width / 2, y: 236 } as const;

/**
 * Each wall starts at x and z, and has a length to the right and one to the front. The gaps between the walls are
 * doors.
 */
const walls = [
  [-3.2, -2, 6.4, 0],
  [-3.2, -2, 0, 4],
  [3.2, -2, 0, 1.4],
  [3.2, 0.5, 0, 1.5],
  [-3.2, 2, 2.2, 0],
  [0.1, 2, 3.1, 0],
  [-1.3, -2, 0, 1.3],
  [-1.3, 0.4, 0, 0.5],
  [-3.2, 0.4, 1.1, 0],
  [1.5, -2, 0, 0.9],
  [1.5, 0.3, 1.7, 0],
] as const;
const WALL = { high: 0.22, thick: 0.08 };

const hall: Item[] = [
  ({ inView, see }) => {
    const corners: Vector[] = [
      [-3.2, 0, -2],
      [3.2, 0, -2],
      [3.2, 0, 2],
      [-3.2, 0, 2],
    ];
    const d = closedPath(corners.map((corner) => see(inView(corner))));
    return [{ depth: -60, shapes: [{ d, fill: "#4A5263" }] }];
  },
  ...walls.map(([x, z, across, along]) =>
    block(
      [x + across / 2, WALL.high / 2, z + along / 2],
      [across || WALL.thick, WALL.high, along || WALL.thick],
      "crate",
    ),
  ),
];

/** A ring on the floor, for the range that the robot has measured. */
const ring =
  (radius: number, opacity: number): Item =>
  ({ inView, see }) => {
    const points = Array.from({ length: 72 }, (_, i): Vector => {
      const angle = (i * Math.PI) / 36;
      return [radius * Math.cos(angle), 0, radius * Math.sin(angle)];
    });
    const d = closedPath(points.map((point) => see(inView(point))));
    return [{ depth: -53, shapes: [{ d, stroke: "#7CC0FF", width: 1.5, opacity }] }];
  };

/** The robot maps a hall, of which only the part around it is visible. */
export const survey: Pictures = {
  survey: {
    width,
    height,
    light: () =>
      [
        `<mask id="reach" maskUnits="userSpaceOnUse" x="0" y="0" width="${width}" height="${height}">`,
        `<g transform="translate(${view.x} 290) scale(1 0.32)">${softLight([0, 0], 640, "#FFFFFF", 1.6)}</g></mask>`,
        `<g mask="url(#reach)">`,
        drawScene(
          view,
          hall,
          patch([0, 0], { radius: 2.2, colour: "#0091DD", opacity: 0.5, depth: -55 }),
          [0.8, 1.5, 2.2].map((radius, i) => ring(radius, 0.5 - i * 0.14)),
          patch([0, 0], { radius: 0.42, colour: "#04050A", opacity: 0.85 }),
        ),
        `</g>`,
      ].join(""),
  },
  ...forEachLine("survey", (line) => ({
    width,
    height,
    draw: () => drawScene(view, robot(line, poses.stand, { mood: "happy" })),
  })),
};
