import { poses } from "../figure/poses";
import { block, floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, type Box, fadeGroup, finder, sheet, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";

const white = "#F5F5F5";
const slate = "#56678A";
const ground = "#0A0B0F";

/** The background of the preview, whose light falls on the wall and on the floor. */
const room: Picture = {
  width: 1280,
  height: 800,
  light: () => {
    const wall = [
      [0, "#14171F"],
      [0.62, "#0E1016"],
      [1, ground],
    ] as const;
    return [
      sheet([0, 0, 1280, 800], wall),
      softLight([850, 330], 640, slate, 0.3),
      `<g transform="translate(850 742) scale(1 0.13)">${softLight([0, 0], 620, "#93A9D6", 0.2)}</g>`,
    ].join("");
  },
};

/**
 * The app shows this picture while a motion is generated: a person on the left, the robot that learns the motion on the
 * right, and space for text in the middle.
 */
const learning: Picture = {
  width: 813,
  height: 457,
  light: () => {
    const veil = [
      [0, ground, 0],
      [0.6, ground, 0.8],
      [1, ground],
    ] as const;
    return [
      `<rect width="813" height="457" fill="${ground}"/>`,
      softLight([406, 190], 430, slate, 0.34),
      sheet([0, 130, 813, 170], veil),
      `<rect y="299" width="813" height="158" fill="${ground}"/>`,
      `<g transform="translate(406.5 414) scale(1 0.12)">${softLight([0, 0], 320, "#93A9D6", 0.28)}</g>`,
    ].join("");
  },
  draw: () => {
    const bust = (figure: "mannequin" | "zefra", x: number) =>
      drawScene({ yaw: 0, pitch: 3, scale: 280, look: [0, 1.4, 0], x, y: 166 }, robot(figure, poses.wave));
    const fade = [
      [0.284, "#FFFFFF"],
      [0.508, "#333333"],
      [0.656, "#000000"],
    ] as const;
    return [
      `<mask id="fade">${sheet([0, 0, 813, 457], fade)}</mask><g mask="url(#fade)">`,
      stroke(ticks([406.5, 204], 146, 100), { colour: white, width: 1.2, opacity: 0.12 }),
      stroke(arc([406.5, 204], 130, 0, 359.9), { colour: white, width: 1.2, opacity: 0.08 }),
      fadeGroup(0.6, bust("mannequin", 154)),
      fadeGroup(0.95, bust("zefra", 696)),
      "</g>",
    ].join("");
  },
};

const studio = (box: Box) =>
  sheet(
    box,
    [
      [0, "#2B303B"],
      [1, "#171922"],
    ],
    [0, 0],
    [1, 1],
  );

/** A person in front of a camera. The app shows this picture while there is no video yet. */
const person: Picture = {
  width: 117,
  height: 66,
  density: 4,
  draw: () =>
    [
      studio([0, 0, 117, 66]),
      softLight([58, 28], 70, slate, 0.5),
      drawScene({ yaw: -8, pitch: 4, scale: 52, look: [0, 1.02, 0], x: 58, y: 36 }, robot("mannequin", poses.wave)),
      finder([10, 8, 97, 50], 10),
    ].join(""),
};

const example = (draw: () => string): Picture => ({ width: 230, height: 153, draw });

/** One person, from head to foot, in front of a plain wall. */
const correctExample = example(() =>
  [
    sheet(
      [0, 0, 230, 153],
      [
        [0, "#3C4C6B"],
        [0.8, "#2C3852"],
        [0.81, "#212A3E"],
        [1, "#1A2233"],
      ],
    ),
    softLight([115, 66], 130, "#8FA6D2", 0.34),
    drawScene(
      { yaw: 0, pitch: 3, scale: 70, look: [0, 0.9, 0], x: 115, y: 79 },
      floor(0.9, 0.2),
      robot("mannequin", poses.wave),
    ),
    finder([14, 12, 202, 129], 14),
  ].join(""),
);

/** A person who is too close and not alone, in front of a wall full of things. */
const wrongExample = example(() => {
  const shelf = [0.5, 0.95, 1.4, 1.85].flatMap((height, row) => [
    block([0, height, -1.1], [3.4, 0.03, 0.3], "paint", -9),
    ...[-1.3, -0.95, -0.5, 0.1, 0.55, 0.9, 1.3].map((x, i) =>
      block(
        [x + row * 0.06, height + 0.12 + 0.03 * (i % 3), -1.1],
        [0.16 + 0.05 * ((i + row) % 3), 0.2 + 0.06 * (i % 3), 0.2],
        (["strap", "pearl", "crate", "steel"] as const)[(i + row) % 4],
        -8,
      ),
    ),
  ]);
  return [
    studio([0, 0, 230, 153]),
    drawScene(
      { yaw: -6, pitch: 3, scale: 128, look: [0, 1.36, 0], x: 108, y: 80 },
      ...shelf,
      robot("mannequin", poses.stand, { at: [0.66, -0.5] }),
      robot("mannequin", { ...poses.wave, legSwingL: 30 }, { at: [-0.2, 0.1] }),
    ),
    finder([14, 12, 202, 129], 14),
  ].join("");
});

/** The app shows this picture in the place of the video until there is one. */
const start: Picture = {
  width: 48,
  height: 48,
  density: 4,
  draw: () =>
    stroke(arc([24, 24], 21, 0, 359.9), { colour: white, width: 1.5, opacity: 0.4 }) +
    `<path d="M19.5 15.5v17L33 24z" fill="#82889A" stroke="#82889A" stroke-width="2" stroke-linejoin="round"/>`,
};

export const imitate: Pictures = {
  room,
  learning,
  person,
  "correct-example": correctExample,
  "wrong-example": wrongExample,
  start,
};
