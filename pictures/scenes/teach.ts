import { poses } from "../figure/poses";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import type { Pose } from "../figure/skeleton";
import type { Point } from "../figure/vectors";
import { arc, fadeGroup, gradient, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";

const white = "#F5F5F5";
const go = "#1AC49F";

const lesson: Pose = {
  armOutR: 66,
  armTurnR: 88,
  elbowR: 74,
  palmR: 0,
  armOutL: 12,
  elbowL: 26,
  legOut: 4,
  headTurn: -16,
  headTilt: 5,
  gripR: 6,
  gripL: 18,
};

/** The robot raises its hand. The path of the hand is marked with keyframes. */
const pupil: Picture = {
  width: 142,
  height: 170,
  draw: () => {
    const way: Point = [66, 84];
    const dot = (angle: number, opacity: number) => {
      const turn = (angle * Math.PI) / 180;
      const [x, y] = [way[0] + 62 * Math.cos(turn), way[1] + 62 * Math.sin(turn)];
      return `<circle cx="${x}" cy="${y}" r="3" fill="${go}" opacity="${opacity}"/>`;
    };
    return [
      stroke(arc(way, 62, 120, 196), { colour: go, width: 1.5, opacity: 0.5 }),
      dot(120, 0.5),
      dot(158, 0.75),
      dot(196, 1),
      drawScene(
        { yaw: -16, pitch: 4, scale: 150, look: [0, 1.2, 0], x: 80, y: 92 },
        robot("zefra", poses.wave, { mood: "happy" }),
      ),
    ].join("");
  },
};

/** The background below the track: the floor of the studio, a wide dial, and the poses of a movement. */
const floor: Picture = {
  width: 1281,
  height: 455,
  // The light fades out below the upper edge of the picture. Otherwise, this edge would be visible.
  light: () => `<g transform="translate(640 470) scale(1.4 1)">${softLight([0, 0], 460, "#56678A", 0.5)}</g>`,
  draw: () => {
    const centre: Point = [640, 1122];
    const ring = gradient(
      [0, 0],
      [1281, 0],
      [
        [0.31, white, 0],
        [0.5, white, 0.36],
        [0.69, white, 0],
      ],
    );
    const moments: [Pose, number, number][] = [
      [poses.stand, 92, 0.1],
      [lesson, 232, 0.2],
      [poses.wave, 372, 0.34],
      [poses.waveLeft, 912, 0.34],
      [poses.cheer, 1056, 0.2],
      [poses.stand, 1190, 0.1],
    ];
    const view = { yaw: -10, pitch: 4, scale: 150, look: [0, 1.3, 0], y: 360 } as const;
    return [
      ring.definition,
      stroke(arc(centre, 760, 180, 360), { colour: ring.url, width: 1.5 }),
      stroke(ticks(centre, 736, 480), { colour: ring.url, width: 1.5 }),
      ...moments.map(([pose, x, opacity]) => fadeGroup(opacity, drawScene({ ...view, x }, robot("zefra", pose)))),
      sheet(
        [0, 330, 1281, 125],
        [
          [0, "#0A0B0F", 0],
          [1, "#0A0B0F", 0.9],
        ],
      ),
    ].join("");
  },
};

export const teach: Pictures = { pupil, floor };
