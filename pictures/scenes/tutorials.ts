import { createCamera } from "../figure/camera";
import { gamepad, homeButton, ringAround } from "../figure/gamepad";
import { poses } from "../figure/poses";
import { crate, floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene, type Item } from "../figure/scene";
import { arc, fadeGroup, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";
import { measuringRings, studio } from "../stage";

/**
 * The cover of a tutorial: a scene in the dark studio, lit in this colour. The app shows the length of a video in the
 * upper left corner.
 */
const cover = (colour: string, strength: number, scene: () => string): Picture => ({
  width: 354,
  height: 200,
  density: 3,
  draw: () => {
    const ground = [
      [0, "#2C313D"],
      [1, "#14161D"],
    ] as const;
    return [sheet([0, 0, 354, 200], ground), softLight([226, 92], 270, colour, strength), scene()].join("");
  },
});

const ring = (x: number, y: number, radius: number) =>
  stroke(arc([x, y], radius, 0, 359.9), { colour: "#F5F5F5", width: 1.5, opacity: 0.16 }) +
  stroke(ticks([x, y], radius + 12, 80), { colour: "#F5F5F5", width: 1.2, opacity: 0.14 });

const view = { yaw: -20, pitch: 19, scale: 224, look: [0, 0.55, 0], x: 389, y: 402 } as const;
const camera = createCamera(view);
type Place = readonly [x: number, z: number];
const onFloor = ([x, z]: Place) => camera.see(camera.inView([x, 0, z]));
const pathOf = (places: Place[]) =>
  `M${places
    .map(onFloor)
    .map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`)
    .join("L")}`;
const round = (radius: number, angle: number, [x, z]: Place = [0, 0]): Place => {
  const turn = (angle * Math.PI) / 180;
  return [x + radius * Math.cos(turn), z + radius * Math.sin(turn)];
};

const zone = (radius: number, colour: string, centre?: Place) => {
  const circle = pathOf(Array.from({ length: 121 }, (_, i) => round(radius, i * 3, centre)));
  return `<path d="${circle}Z" fill="${colour}" fill-opacity="0.07"/>
    <path d="${circle}Z" fill="none" stroke="${colour}" stroke-width="3" stroke-dasharray="14 10"/>`;
};
const measure = (from: Place, to: Place) => {
  const [x, y] = onFloor(to);
  return `${stroke(pathOf([from, to]), { colour: "#F5F5F5", width: 2.5 })}<circle cx="${x}" cy="${y}" r="6" fill="#F5F5F5"/>`;
};

const behind = { centre: [389, 318], radius: 214, width: 778 } as const;

/** A picture next to an article: the marks on the floor, and the figures that stand there. */
const page = (marks: () => string, ...items: (Item | Item[])[]): Picture => ({
  width: 778,
  height: 800,
  density: 1.5,
  draw: () =>
    [
      studio("zefra", behind),
      measuringRings("zefra", behind),
      drawScene(view, floor(1.9, 0.3)),
      marks(),
      drawScene(view, ...items),
    ].join(""),
});

export const tutorials: Pictures = {
  "cover-first-start": cover("#7D93C4", 0.5, () =>
    drawScene(
      { yaw: -30, pitch: 14, scale: 118, look: [0.12, 0.5, 0.2], x: 222, y: 108 },
      floor(1.5, 0.3),
      crate({ seat: 0.3 }),
      robot("zefra", poses.seat, { lift: 0.065, at: [0, -0.1] }),
    ),
  ),
  "cover-space": cover("#1AC49F", 0.3, () => {
    const view = { yaw: -20, pitch: 19, scale: 92, look: [0, 0.62, 0], x: 226, y: 100 } as const;
    const { see, inView } = createCamera(view);
    const circle = Array.from({ length: 61 }, (_, i) => {
      const [x, z] = round(1.2, i * 6);
      return see(inView([x, 0, z])).join(" ");
    });
    const edge = stroke(`M${circle.join("L")}Z`, { colour: "#1AC49F", width: 2 });
    return drawScene(view, floor(1.2, 0.3)) + edge + drawScene(view, robot("zefra", poses.stand));
  }),
  "cover-walk": cover(
    "#1AC49F",
    0.34,
    () =>
      ring(226, 100, 74) +
      drawScene(
        { yaw: -38, pitch: 6, scale: 104, look: [0, 0.86, 0], x: 226, y: 102 },
        floor(1, 0.3),
        robot("zefra", poses.walk),
      ),
  ),
  "cover-gamepad": cover("#7D93C4", 0.42, () =>
    drawScene(
      { yaw: 14, pitch: 56, scale: 150, look: [0, 0, 0.15], x: 216, y: 112 },
      gamepad(),
      ringAround(homeButton),
    ),
  ),
  "cover-dance": cover("#903BE5", 0.42, () => {
    const view = { yaw: -14, pitch: 5, look: [0, 0.86, 0], y: 104 } as const;
    return (
      fadeGroup(0.28, drawScene({ ...view, scale: 84, x: 300 }, robot("zefra", poses.wave))) +
      drawScene({ ...view, scale: 100, x: 214 }, floor(1, 0.3), robot("zefra", poses.dance, { mood: "happy" }))
    );
  }),
  "cover-feet": cover("#EA9659", 0.26, () =>
    drawScene(
      { yaw: -30, pitch: 12, scale: 420, look: [0, 0.19, 0], x: 226, y: 104 },
      floor(0.5, 0.45),
      robot("zefra", poses.stand),
    ),
  ),
  "cover-talk": cover("#0091DD", 0.34, () =>
    drawScene(
      { yaw: 14, pitch: 4, scale: 250, look: [0, 1.42, 0], x: 232, y: 112 },
      robot("zefra", { ...poses.wave, headTilt: -6 }, { mood: "happy" }),
    ),
  ),
  "cover-pemko": cover("#2C64A8", 0.6, () =>
    drawScene(
      { yaw: -24, pitch: 6, scale: 130, look: [0, 0.68, 0], x: 226, y: 102 },
      floor(1, 0.3),
      robot("pemko", poses.wave, { mood: "happy" }),
    ),
  ),
  /** The space that a robot needs: one and a half metres on all sides. */
  space: page(() => zone(1.5, "#1AC49F") + measure(round(0.24, 58), round(1.5, 58)), robot("zefra", poses.stand)),
  /** The red area is a rug, over which the robot could stumble. */
  floor: page(
    () => {
      const rug: Place[] = [
        [-1.1, 0.5],
        [0.4, 0.5],
        [0.4, 1.3],
        [-1.1, 1.3],
      ];
      return `<path d="${pathOf(rug)}Z" fill="#E94530" fill-opacity="0.16" stroke="#E94530" stroke-width="3"/>`;
    },
    robot("zefra", poses.walk, { at: [0, -0.5] }),
  ),
  /** Nobody may stand this close to a moving robot. */
  reach: page(() => zone(0.9, "#E94530") + measure([0, 0], round(0.9, 40)), robot("zefra", poses.dance)),
  /** Two robots, a metre and a half apart. */
  pair: page(
    () => measure([-0.5, 0], [0.55, 0]),
    robot("zefra", poses.stand, { at: [-0.8, 0] }),
    robot("zefra", poses.wave, { at: [0.8, 0], mood: "happy" }),
  ),
};
