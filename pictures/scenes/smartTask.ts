import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import type { Pose } from "../figure/skeleton";
import { standing } from "../framing";
import { arc, fadeGroup, gradient, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";

const white = "#F5F5F5";

/**
 * The background for editing tasks: a weak light, and a ring that is only visible at the sides, away from the cards.
 */
const table: Picture = {
  width: 1280,
  height: 712,
  light: () => {
    const sky = [
      [0, "#12151C"],
      [0.6, "#0D0F15"],
      [1, "#0A0B0F"],
    ] as const;
    return sheet([0, 0, 1280, 712], sky) + softLight([640, 300], 760, "#56678A", 0.17);
  },
  draw: () => {
    const centre = [640, 356] as const;
    const ring = gradient(
      [0, 0],
      [1280, 0],
      [
        [0, white, 0.18],
        [0.14, white, 0.08],
        [0.5, white, 0],
        [0.86, white, 0.1],
        [1, white, 0.18],
      ],
    );
    return [
      ring.definition,
      stroke(arc(centre, 628, 0, 359.9), { colour: ring.url, width: 1.5 }),
      stroke(ticks(centre, 644, 240), { colour: ring.url, width: 1.5 }),
    ].join("");
  },
};

type Pool = { x: number; y: number; width: number; height: number; colour: string; strength: number };
const pool = ({ x, y, width, height, colour, strength }: Pool) =>
  `<g transform="translate(${x} ${y}) scale(${width / height} 1)">${softLight([0, 0], height, colour, strength)}</g>`;
const studioPool = () => pool({ x: 231, y: 112, width: 228, height: 106, colour: "#56678A", strength: 0.22 });

const otherStep: Pose = {
  ...poses.walk,
  legSwingL: -15,
  kneeL: 22,
  ankleL: 4,
  legSwingR: 25,
  kneeR: 7,
  ankleR: 0,
  armSwingL: 24,
  armSwingR: -24,
  waistTurn: 5,
};

/** The robot takes three steps along a ruler. The figure on the right is the brightest. */
const move: Picture = {
  width: 462,
  height: 220,
  light: studioPool,
  draw: () => {
    const view = (x: number) => ({ yaw: -62, pitch: 7, ...standing("zefra", 104), x, y: 106 });
    const ruler = gradient(
      [30, 0],
      [432, 0],
      [
        [0, white, 0],
        [0.72, white, 0.5],
        [1, white, 0],
      ],
    );
    const marks = Array.from({ length: 41 }, (_, i) => `M${31 + i * 10} 207v${i % 5 ? 5 : 10}`).join("");
    return [
      ruler.definition,
      stroke(marks, { colour: ruler.url, width: 1.5 }),
      fadeGroup(0.12, drawScene(view(106), robot("zefra", poses.walk))),
      fadeGroup(0.32, drawScene(view(206), robot("zefra", otherStep))),
      drawScene(view(312), floor(0.8, 0.3), robot("zefra", poses.walk)),
    ].join("");
  },
};

/** The robot on a ring on the floor, which shows how far it has turned. */
const turn: Picture = {
  width: 462,
  height: 220,
  light: studioPool,
  draw: () => {
    const flat = (content: string) => `<g transform="translate(231 186) scale(1 0.26)">${content}</g>`;
    const view = { yaw: -28, pitch: 14, ...standing("zefra", 104), x: 231, y: 102 };
    return [
      flat(stroke(ticks([0, 0], 128, 72), { colour: white, width: 2, opacity: 0.3 })),
      flat(stroke(arc([0, 0], 112, 20, 110), { colour: "#1AC49F", width: 6 })),
      drawScene(view, floor(0.8, 0.3), robot("zefra", { ...poses.walk, turn: 8, headTurn: 26, waistTurn: 14 })),
    ].join("");
  },
};

/** The robot looks up at the choices above it. */
const ask: Picture = {
  width: 462,
  height: 190,
  light: () => pool({ x: 270, y: 120, width: 230, height: 118, colour: "#903BE5", strength: 0.34 }),
  draw: () => {
    const view = { yaw: 20, pitch: -2, scale: 250, look: [0, 1.3, 0], x: 300, y: 140 } as const;
    const pose = {
      ...poses.wave,
      headNod: -14,
      headTilt: 5,
      headTurn: 10,
      armOutR: 40,
      armTurnR: 70,
      elbowR: 132,
      gripR: 4,
    };
    return drawScene(view, robot("zefra", pose, { mood: "happy" }));
  },
};

export const smartTask: Pictures = { table, move, turn, ask };
