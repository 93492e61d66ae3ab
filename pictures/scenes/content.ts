import { poses } from "../figure/poses";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";

/** Covers a video that has not started: a robot of each product line waits on the dark stage. */
function cover(width: number, height: number) {
  const ground = height * 0.905;
  const [x, y] = [width / 2, height / 2] as const;
  const light = () => {
    const wall = [
      [0, "#0E1016"],
      [0.6, "#1A1F2B"],
      [1, "#0D0F15"],
    ] as const;
    const floor = [
      [0, "#171B26"],
      [1, "#08090D"],
    ] as const;
    return [
      sheet([0, 0, width, ground], wall),
      softLight([x, y], height * 1.2, "#56678A", 0.62),
      sheet([0, ground, width, height - ground], floor),
      `<g transform="translate(${x} ${ground}) scale(1 0.14)">${softLight([0, 0], height * 1.1, "#93A9D6", 0.5)}</g>`,
    ].join("");
  };
  const draw = () => {
    const ring = height * 0.41;
    const pen = (width: number, opacity: number) => ({ colour: "#FFFFFF", width: height / width, opacity });
    const clip = `<clipPath id="wall"><rect width="${width}" height="${ground}"/></clipPath>`;
    const rings = [
      stroke(arc([x, y], ring, 0, 359.9), pen(260, 0.2)),
      stroke(ticks([x, y], ring * 1.12), pen(360, 0.16)),
      stroke(arc([x, y], ring * 1.065, 196, 238), pen(140, 0.6)),
    ];
    const pair = drawScene(
      { yaw: 0, pitch: 3, scale: height / 2.12, look: [0, 0, 0], x, y: ground },
      robot("zefra", { ...poses.stand, turn: 24, headTurn: 6, headTilt: 4, armOut: 11 }, { at: [-0.36, 0] }),
      robot("pemko", { ...poses.stand, turn: -26, headTurn: -8, headTilt: -5, headNod: -10 }, { at: [0.38, 0.06] }),
    );
    return `${clip}<g clip-path="url(#wall)">${rings.join("")}</g>${pair}`;
  };
  return { width, height, light, draw };
}

/** Small pictures are a single file, since light shows no steps on them. */
const inOne = ({ light, draw, ...size }: ReturnType<typeof cover>): Picture => ({
  ...size,
  density: 4,
  draw: () => light() + draw(),
});

/** An icon whose paths are drawn on a grid of 24. Its middle is at (x, y). */
const icon = (paths: string, [x, y]: readonly [number, number], size: number, colour: string, width: number) =>
  `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 24})" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${paths}</g>`;

const noVideo: Picture = {
  width: 168,
  height: 168,
  draw: () => {
    const centre = [84, 84] as const;
    const camera =
      '<path d="M10.66 6H14a2 2 0 0 1 2 2v2.5l5.248-3.062A.5.5 0 0 1 22 7.87v8.196M16 16a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2h2M2 2l20 20"/>';
    return [
      softLight(centre, 84, "#56678A", 0.5),
      `<circle cx="84" cy="84" r="60.5" fill="#1E2026"/>`,
      stroke(arc(centre, 60.5, 0, 359.9), { colour: "#F5F5F5", width: 1.2, opacity: 0.22 }),
      stroke(ticks(centre, 69.5, 60), { colour: "#F5F5F5", width: 1, opacity: 0.14 }),
      stroke(arc(centre, 65.5, 200, 240), { colour: "#F5F5F5", width: 2, opacity: 0.5 }),
      icon(camera, centre, 54, "#82889A", 1.5),
    ].join("");
  },
};

/** The app shows this picture for a work that has neither a video nor a poster. */
const noThumbnail: Picture = {
  width: 117,
  height: 66,
  density: 4,
  draw: () => {
    const ground = [
      [0, "#343A47"],
      [1, "#22262F"],
    ] as const;
    const face =
      '<rect x="7" y="2.5" width="10" height="8.5" rx="4"/><path d="M10.3 6.4v.9M13.7 6.4v.9M4.5 21v-2.5a4.5 4.5 0 0 1 4.5-4.5h6a4.5 4.5 0 0 1 4.5 4.5V21M10.5 17.5h3"/>';
    return [
      sheet([0, 0, 117, 66], ground),
      softLight([58.5, 30], 60, "#56678A", 0.5),
      icon(face, [58.5, 33], 32, "#B4BAC8", 1.6),
    ].join("");
  },
};

/** The tile of an action that performs a work. */
const performance: Picture = {
  width: 66,
  height: 66,
  density: 4,
  draw: () => {
    const ground = [
      [0, "#23B795"],
      [1, "#0F5F53"],
    ] as const;
    return [
      sheet([0, 0, 66, 66], ground, [0, 0], [1, 1]),
      softLight([36, 26], 40, "#B8FFF0", 0.4),
      drawScene(
        { yaw: 10, pitch: 3, scale: 46, look: [0, 1.08, 0], x: 34, y: 37 },
        robot("zefra", poses.disco, { mood: "happy" }),
      ),
    ].join("");
  },
};

export const content: Pictures = {
  "video-default": cover(738, 415),
  "video-default-small": inOne(cover(117, 66)),
  "no-video": noVideo,
  "no-thumbnail": noThumbnail,
  performance,
};
