import { poses } from "../figure/poses";
import { floor, patch } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, fadeEdges, fadeGroup, gradient, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";
import { measuringRings, studio } from "../stage";

/**
 * A group of robots in the same pose, the first one in the light, and the others behind it. The text is to the right.
 */
function troupe(): Picture {
  const size = { width: 970, height: 472 };
  const view = { yaw: -12, pitch: 7, scale: 196, look: [0, 0.86, 0], x: 226, y: 236 } as const;
  const centre = [226, 236] as const;
  const light = () => {
    const pool = [
      patch([0, 0], { radius: 1.5, colour: "#93A9D6", opacity: 0.3, depth: -52 }),
      patch([0, -0.7], { radius: 1.9, colour: "#93A9D6", opacity: 0.16, depth: -53 }),
    ];
    return fadeEdges(970, 472, 120, softLight([290, 226], 420, "#56678A", 0.42) + drawScene(view, pool));
  };
  const draw = () => {
    const lines = gradient(
      [60, 40],
      [330, 440],
      [
        [0, "#F5F5F5", 0.3],
        [0.6, "#F5F5F5", 0.08],
        [1, "#F5F5F5", 0],
      ],
    );
    const back = [
      robot("zefra", poses.dance, { at: [-0.57, -0.7], mood: "happy" }),
      robot("pemko", poses.dance, { at: [0.62, -0.7], mood: "happy" }),
    ];
    const content = [
      lines.definition,
      `<circle cx="226" cy="236" r="176" fill="none" stroke="${lines.url}" stroke-width="1.5"/>`,
      stroke(ticks(centre, 204), { colour: lines.url, width: 1.5 }),
      stroke(arc(centre, 190, 200, 236), { colour: "#F5F5F5", width: 2.5, opacity: 0.4 }),
      fadeGroup(0.5, drawScene(view, back)),
      drawScene(view, robot("zefra", poses.dance, { at: [0, 0.1], mood: "happy" })),
    ];
    return fadeEdges(970, 472, 14, content.join(""));
  };
  return { ...size, light, draw };
}

/** Three robots look up at the network that connects them. The text is to their right. */
const banner: Picture = {
  width: 1232,
  height: 90,
  light: () => {
    const ground = [
      [0, "#262C38"],
      [0.5, "#1E2129"],
      [1, "#1A1D24"],
    ] as const;
    return sheet([0, 0, 1232, 90], ground, [0, 0], [1, 0]) + softLight([68, 40], 240, "#0091DD", 0.3);
  },
  draw: () => {
    const head = (line: "zefra" | "pemko", x: number, y: number, scale: number, yaw: number) =>
      drawScene(
        { yaw, pitch: 2, scale, look: [0, line === "zefra" ? 1.56 : 1.2, 0], x, y },
        robot(line, { ...poses.stand, headNod: -6 }),
      );
    const back = head("zefra", 34, 52, 106, -8) + head("pemko", 102, 54, 108, -24);
    return fadeGroup(0.75, back) + head("zefra", 68, 46, 128, -16);
  },
};

/** The kind of a task's work, at the left end of its card: a figure, and a light that fades towards the text. */
const work = (colour: string, draw: () => string): Picture => ({
  width: 240,
  height: 196,
  light: () => softLight([88, 96], 152, colour, 0.42),
  draw,
});

type Group = { x: number; y: number; scale: number; stage: { centre: [number, number]; radius: number } };

/** The robots of a fleet, waiting in the light. */
function group({ x, y, scale, stage }: Group, veil = ""): Picture {
  const view = { yaw: 16, pitch: 6, scale, look: [0, 0.86, 0], x, y } as const;
  const back = [
    robot("zefra", { ...poses.stand, headTurn: -8 }, { at: [0.56, -0.7] }),
    robot("pemko", { ...poses.stand, headTurn: -6 }, { at: [-0.6, -0.5] }),
  ];
  return {
    width: 1280,
    height: 800,
    density: 1.5,
    light: () => studio("zefra", stage) + veil + drawScene(view, floor(1.9, 0.3)),
    draw: () =>
      [
        measuringRings("zefra", stage),
        fadeGroup(0.72, drawScene(view, back)),
        drawScene(view, robot("zefra", { ...poses.waveLeft, headTilt: 5 }, { at: [0, 0.1] })),
      ].join(""),
  };
}

/** Darkens the side with the list of robots. */
const veil = () =>
  sheet(
    [0, 0, 800, 800],
    [
      [0, "#0C0E13", 0.9],
      [0.7, "#0C0E13", 0.5],
      [1, "#0C0E13", 0],
    ],
    [0, 0],
    [1, 0],
  );

export const swarm: Pictures = {
  performing: troupe(),
  banner,
  team: group({ x: 996, y: 366, scale: 236, stage: { centre: [1006, 338], radius: 196 } }, veil()),
  gathering: group({ x: 640, y: 300, scale: 214, stage: { centre: [640, 276], radius: 176 } }),
  "work-dance": work("#1AC49F", () =>
    drawScene(
      { yaw: -14, pitch: 5, scale: 100, look: [0, 0.86, 0], x: 92, y: 104 },
      floor(0.9, 0.3),
      robot("zefra", poses.dance, { mood: "happy" }),
    ),
  ),
  "work-motion": work("#0091DD", () =>
    drawScene({ yaw: -14, pitch: 4, scale: 196, look: [0, 0.98, 0], x: 96, y: 96 }, robot("pemko", poses.wave)),
  ),
  "work-choreography": work("#903BE5", () =>
    drawScene(
      { yaw: -16, pitch: 4, scale: 214, look: [0, 1.38, 0], x: 80, y: 104 },
      robot("zefra", { ...poses.ready, elbowL: 118, armOutL: 8, headTilt: -6 }, { mood: "happy" }),
    ),
  ),
};
