import { poses } from "../figure/poses";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";

/** Lies over a film that has not begun: both lines wait on the dark stage. */
const cover = (width: number, height: number, density: number): Picture => ({
  width,
  height,
  density,
  draw: () => {
    const ground = height * 0.905;
    const metre = height / 2.12;
    const middle = width / 2;
    const wall = [
      [0, "#0E1016"],
      [0.6, "#1A1F2B"],
      [1, "#0D0F15"],
    ] as const;
    const pair = () =>
      drawScene(
        { yaw: 0, pitch: 3, scale: metre, look: [0, 0, 0], x: middle, y: ground },
        robot(
          "zefra",
          { ...poses.stand, turn: 24, headTurn: 6, headTilt: 4, armOut: 11 },
          { at: [-0.36, 0], mood: "open" },
        ),
        robot(
          "pemko",
          { ...poses.stand, turn: -26, headTurn: -8, headTilt: -5, headNod: -10 },
          { at: [0.38, 0.06], mood: "open" },
        ),
      );
    const ring = height * 0.41;
    const c = [middle, height * 0.5] as const;
    return [
      sheet([0, 0, width, ground], wall),
      softLight([middle, height * 0.5], height * 1.2, "#56678A", 0.62),
      stroke(arc(c, ring, 0, 359.9), { colour: "#FFFFFF", width: height / 260, opacity: 0.2 }),
      stroke(ticks(c, ring * 1.12), { colour: "#FFFFFF", width: height / 360, opacity: 0.16 }),
      stroke(arc(c, ring * 1.065, 196, 238), { colour: "#FFFFFF", width: height / 140, opacity: 0.6 }),
      sheet(
        [0, ground, width, height - ground],
        [
          [0, "#171B26"],
          [1, "#08090D"],
        ],
      ),
      `<g transform="translate(${middle} ${ground}) scale(1 0.14)">${softLight([0, 0], height * 1.1, "#93A9D6", 0.5)}</g>`,
      pair(),
    ].join("");
  },
});

/** An icon on the 24 grid, its middle at (x, y). */
const icon24 = (paths: string, x: number, y: number, size: number, colour: string, width: number) =>
  `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 24})" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${paths}</g>`;

/** An icon within the measuring ring. */
const ringed = (size: number, icon: string): Picture => ({
  width: size,
  height: size,
  density: 3,
  draw: () => {
    const c = [size / 2, size / 2] as const;
    const r = size * 0.36;
    return [
      softLight([...c], size / 2, "#56678A", 0.5),
      `<circle cx="${c[0]}" cy="${c[1]}" r="${r}" fill="#1E2026"/>`,
      stroke(arc([...c], r, 0, 359.9), { colour: "#F5F5F5", width: 1.2, opacity: 0.22 }),
      stroke(ticks([...c], r + 9, 60), { colour: "#F5F5F5", width: 1, opacity: 0.14 }),
      stroke(arc([...c], r + 5, 200, 240), { colour: "#F5F5F5", width: 2, opacity: 0.5 }),
      icon24(icon, c[0], c[1], size * 0.32, "#82889A", 1.5),
    ].join("");
  },
});
const videoOff = `<path d="M10.66 6H14a2 2 0 0 1 2 2v2.5l5.248-3.062A.5.5 0 0 1 22 7.87v8.196"/><path d="M16 16a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2h2"/><path d="m2 2 20 20"/>`;

/** The thumbnail of a work that has neither film nor poster. */
const noFilm: Picture = {
  width: 117,
  height: 66,
  density: 4,
  draw: () =>
    [
      sheet(
        [0, 0, 117, 66],
        [
          [0, "#343A47"],
          [1, "#22262F"],
        ],
      ),
      softLight([58, 30], 60, "#56678A", 0.5),
      icon24(
        `<rect x="7" y="2.5" width="10" height="8.5" rx="4"/><path d="M10.3 6.4v.9M13.7 6.4v.9M4.5 21v-2.5a4.5 4.5 0 0 1 4.5-4.5h6a4.5 4.5 0 0 1 4.5 4.5V21M10.5 17.5h3"/>`,
        58.5,
        33,
        32,
        "#B4BAC8",
        1.6,
      ),
    ].join(""),
};

/** For works of all kinds, wherever they are listed and shown. */
export const content: Pictures = {
  "video-default": cover(738, 415, 2),
  "video-default-small": cover(117, 66, 4),
  "no-video": ringed(168, videoOff),
  "no-film": noFilm,
};
