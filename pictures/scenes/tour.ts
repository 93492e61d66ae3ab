import { readFileSync } from "node:fs";

import { exhibitOnStand } from "../exhibits";
import type { Camera } from "../figure/camera";
import { poses } from "../figure/poses";
import { floor, patch } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene, type Item } from "../figure/scene";
import { arc, sheet, softLight, stroke, ticks } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures } from "../picture";
import { measuringRings, studio } from "../stage";
import { survey } from "./survey";

type Language = "en" | "zh";

const inter = readFileSync("public/fonts/inter.woff2").toString("base64");
const letters = `<style>@font-face{font-family:Inter;src:url(data:font/woff2;base64,${inter});font-weight:100 900}</style>`;
const face = `font-family="Inter, Noto Sans CJK SC"`;

/** The path of the tour, as lamps in the floor. */
const way: Item = (camera: Camera) =>
  Array.from({ length: 19 }, (_, i) => {
    const t = i / 19;
    const place = [-3.3 + 3.1 * t, -1.1 + 1.15 * t * t + 0.2 * Math.sin(t * 6.5)] as const;
    const opacity = Math.min(1, 0.15 + t * 1.1);
    return [
      ...patch(place, { radius: 0.1, colour: "#0091DD", opacity: 0.75 * opacity, depth: -49 })(camera),
      ...patch(place, { radius: 0.036, colour: "#D6EEFF", opacity, depth: -48.9 })(camera),
    ];
  }).flat();

const guiding = {
  ...poses.ready,
  armSwingR: 10,
  armOutR: 56,
  armTurnR: 20,
  elbowR: 34,
  palmR: 62,
  gripR: 4,
  armSwingL: 0,
  armOutL: 10,
  armTurnL: 0,
  elbowL: 22,
  palmL: 0,
  gripL: 26,
  headTurn: -14,
  headTilt: 4,
  waistTurn: -6,
};
const view = { yaw: 12, pitch: 9, scale: 350, look: [0, 0.68, 0], x: 1010, y: 398 } as const;
const place = { centre: [1010, 360], radius: 214 } as const;

/** The background of the home pictures in both languages. */
const home: Picture = {
  width: 1280,
  height: 800,
  light: () =>
    [
      studio("pemko", place),
      sheet(
        [0, 0, 760, 800],
        [
          [0, "#0A0B0F", 0.5],
          [1, "#0A0B0F", 0],
        ],
        [0, 0],
        [1, 0],
      ),
      drawScene(
        view,
        floor(1.6, 0.3),
        patch([0, 0], { radius: 0.62, colour: "#0091DD", opacity: 0.62, depth: -49.5 }),
        patch([-1.17, -0.5], { radius: 0.8, colour: "#93A9D6", opacity: 0.34, depth: -51 }),
      ),
      // Darkens the area in which the app shows its buttons.
      sheet(
        [0, 560, 1280, 240],
        [
          [0, "#0A0B0F", 0],
          [1, "#0A0B0F", 0.82],
        ],
      ),
    ].join(""),
};

const titles = {
  en: { lines: ["Follow me.", "I know the way."], small: "GUIDED TOURS", size: 66, leading: 80, gap: 5, spacing: -1.6 },
  zh: { lines: ["跟我来，", "带您走一圈。"], small: "智能导览", size: 68, leading: 92, gap: 8, spacing: 0 },
};

function homeIn(language: Language): Picture {
  const { lines, small, size, leading, gap, spacing } = titles[language];
  const draw = () =>
    [
      letters,
      measuringRings("pemko", place),
      drawScene(view, way, exhibitOnStand(-1.17, -0.5, 0.7), robot("pemko", guiding, { mood: "happy" })),
      `<text x="82" y="244" ${face} font-size="18" font-weight="600" letter-spacing="${gap}" fill="#7CC0FF">${small}</text>`,
      ...lines.map(
        (line, i) =>
          `<text x="78" y="${244 + leading * (i + 1)}" ${face} font-size="${size}" font-weight="700" letter-spacing="${spacing}" fill="#F5F5F5">${line}</text>`,
      ),
    ].join("");
  return { width: 1280, height: 800, density: 1.5, draw };
}

const done = {
  en: { lines: ["Tour", "complete"], top: 84, leading: 36, size: 32 },
  zh: { lines: ["导览", "圆满完成"], top: 82, leading: 40, size: 31 },
};

/** The head and the chest of each robot. */
const busts = { zefra: { scale: 231, look: [0, 1.41, 0] }, pemko: { scale: 236, look: [0, 1.08, 0] } } as const;

/** The picture above the dialog that ends a tour. */
function finished(language: Language, line: Line): Picture {
  const { lines, top, leading, size } = done[language];
  const clip = `top-${language}`;
  const draw = () =>
    [
      letters,
      `<clipPath id="${clip}"><path d="M0 167V40a16 16 0 0 1 16-16H380a16 16 0 0 1 16 16V167Z"/></clipPath>`,
      `<g clip-path="url(#${clip})">`,
      sheet(
        [0, 0, 396, 167],
        [
          [0, "#1C5A50"],
          [1, "#3D424D"],
        ],
      ),
      softLight([286, 96], 220, "#1AC49F", 0.6),
      stroke(ticks([286, 104], 98, 90), { colour: "#F5F5F5", width: 1.2, opacity: 0.28 }),
      stroke(arc([286, 104], 84, 0, 359.9), { colour: "#F5F5F5", width: 1.2, opacity: 0.25 }),
      stroke(arc([286, 104], 84, 196, 262), { colour: "#F5F5F5", width: 3, opacity: 0.9 }),
      `</g>`,
      drawScene(
        { yaw: -8, pitch: 4, ...busts[line], x: 284, y: 92 },
        robot(line, { ...poses.waveLeft, headTilt: 8 }, { mood: "happy" }),
      ),
      sheet(
        [0, 131, 396, 36],
        [
          [0, "#3D424D", 0],
          [1, "#3D424D"],
        ],
      ),
      ...lines.map(
        (line, i) =>
          `<text x="28" y="${top + i * leading}" ${face} font-size="${size}" font-weight="700" fill="#F5F5F5">${line}</text>`,
      ),
    ].join("");
  return { width: 396, height: 167, draw };
}

/** The background of the button that starts a tour. */
const start: Picture = {
  width: 296,
  height: 108,
  draw: () =>
    [
      sheet(
        [0, 0, 296, 108],
        [
          [0, "#F5F5F5"],
          [1, "#CDD4E0"],
        ],
      ),
      softLight([240, 54], 120, "#FFFFFF", 0.9),
      stroke(ticks([316, 54], 70, 80), { colour: "#3A3F4B", width: 1.2, opacity: 0.2 }),
      stroke(arc([316, 54], 58, 100, 260), { colour: "#3A3F4B", width: 1.5, opacity: 0.2 }),
    ].join(""),
};
/** The background of the button for maps, guide points and guests. */
const setup: Picture = {
  width: 296,
  height: 108,
  draw: () => {
    const pin = (x: number, y: number, n: number) =>
      `<circle cx="${x}" cy="${y}" r="9" fill="#E94530" stroke="#FFFFFF" stroke-width="1.5"/><text x="${x}" y="${y + 3.8}" ${face} font-size="10.5" font-weight="700" text-anchor="middle" fill="#FFFFFF">${n}</text>`;
    const fade = sheet(
      [0, 0, 296, 108],
      [
        [0, "#FFFFFF"],
        [0.28, "#FFFFFF"],
        [0.46, "#000000"],
      ],
      [0, 0],
      [1, 0],
    );
    return [
      letters,
      sheet(
        [0, 0, 296, 108],
        [
          [0, "#343A47"],
          [1, "#1B1E26"],
        ],
      ),
      softLight([60, 50], 190, "#56678A", 0.5),
      `<mask id="fade" maskUnits="userSpaceOnUse" x="0" y="0" width="296" height="108">${fade}</mask><g mask="url(#fade)">`,
      `<g transform="rotate(-5 70 54)"><path d="M-14 -8H124V116H-14Z" fill="#A4AFC4" opacity="0.92"/>`,
      stroke("M-14 46H26M52 46H78V14M78 40V70M78 92V120M78 60H92M110 60H124M124 -8V116", {
        colour: "#12151D",
        width: 3.5,
      }),
      `<path d="M8 8h14v16H8ZM40 8h14v16H40ZM8 70h26v8H8ZM96 16h14v14H96Z" fill="#20242E"/>`,
      pin(44, 90, 1),
      pin(62, 32, 2),
      pin(101, 44, 3),
      `</g></g>`,
    ].join("");
  },
};

/** The picture of every route in the list. */
const guide: Picture = {
  width: 96,
  height: 74,
  draw: () =>
    [
      sheet(
        [0, 0, 96, 74],
        [
          [0, "#2C64A8"],
          [1, "#14171F"],
        ],
      ),
      softLight([60, 30], 60, "#7CC0FF", 0.4),
      drawScene(
        { yaw: 12, pitch: 9, scale: 46, look: [-0.45, 0.66, 0], x: 48, y: 38 },
        exhibitOnStand(-1.17, -0.5, 0.7),
        robot("pemko", guiding, { mood: "happy" }),
      ),
    ].join(""),
};

export const tour: Pictures = {
  home,
  "home-en": homeIn("en"),
  "home-zh": homeIn("zh"),
  ...forEachLine("finished-en", (line) => finished("en", line)),
  ...forEachLine("finished-zh", (line) => finished("zh", line)),
  start,
  setup,
  guide,
  ...survey,
};
