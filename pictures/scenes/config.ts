import { gamepad } from "../figure/gamepad";
import { poses } from "../figure/poses";
import type { Pose } from "../figure/skeleton";
import type { Mood } from "../figure/skin";
import { bar, floor } from "../figure/props";
import { jointMarks, robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { standing } from "../framing";
import { arc, fadeEdges, fadeGroup, finder, gradient, softLight, stroke, ticks } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures, sceneOf } from "../picture";

const looks = {
  zefra: { glow: "#56678A", lamp: "#F5F5F5", scale: 192, heart: 1.04, shoulder: 1.5, top: 2.4, chin: 1.56 },
  pemko: { glow: "#2C64A8", lamp: "#7CC0FF", scale: 240, heart: 0.83, shoulder: 1.1, top: 2, chin: 1.2 },
};

const LIFT = 0.16;
const ring = [198, 209] as const;

/** The soft light behind the middle of every picture in this room. */
const glow = (line: Line): Picture => ({
  width: 300,
  height: 300,
  light: () => softLight([150, 150], 150, looks[line].glow, 0.65),
});

/** A robot in its measuring rings. The card next to it points to the robot. */
const staged = (line: Line, draw: () => string): Picture => ({
  width: 396,
  height: 418,
  draw: () => {
    const { lamp } = looks[line];
    const shades = [
      [0, lamp, 0.42],
      [0.55, lamp, 0.14],
      [1, lamp, 0.02],
    ] as const;
    const ringLight = gradient([20, 20], [300, 400], shades);
    const rings = [
      ringLight.definition,
      stroke(arc(ring, 150, 0, 359.9), { colour: ringLight.url, width: 1.5 }),
      stroke(ticks(ring, 174), { colour: ringLight.url, width: 1.5 }),
      stroke(arc(ring, 164, 200, 238), { colour: lamp, width: 2.5, opacity: 0.7 }),
      stroke(arc(ring, 164, 244, 338), { colour: lamp, width: 2.5, opacity: 0.12 }),
    ];
    return fadeEdges(396, 418, 14, rings.join("") + draw());
  },
});

/** The robot hangs by its shoulders, with its arms slightly out and every joint marked. */
function calibration(line: Line) {
  const { scale, heart, shoulder, top } = looks[line];
  const view = { yaw: 0, pitch: 3, scale, look: [0, heart, 0] as const, x: 198, y: 206 };
  const pose = { ...poses.calibrate, ankle: -12 };
  const straps = [-0.19, 0.19].map((x) => bar([x, shoulder, -0.09], [x, top, -0.12], 0.013, "strap", -0.3));
  const figure = [robot(line, pose, { lift: LIFT }), jointMarks(line, pose, { lift: LIFT })];
  return staged(line, () => drawScene(view, floor(0.8, 0.3), straps, figure));
}

const chests = {
  zefra: { scale: 490, lamp: [217, 257], halo: "#8FB8FF" },
  pemko: { scale: 500, lamp: [219, 229], halo: "#7CC0FF" },
} as const;

/** The robot from the waist up, with the light on its chest on or off. */
const chest = (mood: Mood) => (line: Line) => {
  const { scale, lamp, halo } = chests[line];
  const view = { yaw: -18, pitch: 4, scale, look: [0, looks[line].chin - 0.24, 0] as const, x: 198, y: 222 };
  const shine = mood === "unlit" ? "" : softLight(lamp, 90, halo, 0.36);
  return staged(line, () => fadeEdges(396, 418, 90, drawScene(view, robot(line, poses.stand, { mood })) + shine));
};

const head = [92, 68] as const;

/** The robot's head and chest, and the sound waves of its wake word. */
function wake(line: Line): Picture {
  const { lamp, chin } = looks[line];
  const view = { yaw: -20, pitch: 4, scale: 246, look: [0, chin, 0] as const, x: head[0], y: head[1] };
  const waves = [
    [58, 0.5],
    [75, 0.26],
    [92, 0.12],
  ] as const;
  return {
    width: 208,
    height: 152,
    draw: () =>
      waves.map(([r, opacity]) => stroke(arc(head, r, -34, 20), { colour: lamp, width: 2, opacity })).join("") +
      drawScene(view, robot(line, { ...poses.stand, headTilt: -5 }, { mood: "happy" })),
  };
}

type Bust = { x: number; yaw: number; scale: number; pose?: Pose; mood?: Mood };
/** A figure from the waist up, which stands on the lower edge of a card. */
function bust(figure: Line | "mannequin", { x, yaw, scale, pose = poses.stand, mood }: Bust) {
  const { chin } = looks[figure === "pemko" ? "pemko" : "zefra"];
  const size = figure === "pemko" ? 1.2 : 1;
  const view = { yaw, pitch: 4, scale: scale * size, look: [0, chin - 0.06, 0] as const, x, y: 66 };
  return drawScene(view, robot(figure, pose, { mood }));
}

/** What a robot does with its camera. A mannequin represents the person that the robot sees. */
const sight = (draw: (line: Line) => string[]) => (line: Line) => ({
  width: 208,
  height: 152,
  draw: () => draw(line).join(""),
});
const face = sight((line) => [
  bust(line, { x: 62, yaw: -38, scale: 176 }),
  bust("mannequin", { x: 156, yaw: 24, scale: 150 }),
  finder([130, 34, 52, 52], 11),
]);
const imitation = sight((line) => [
  fadeGroup(0.75, bust("mannequin", { x: 150, yaw: -10, scale: 92, pose: poses.cheer })),
  bust(line, { x: 62, yaw: -10, scale: 92, pose: poses.cheer, mood: "happy" }),
]);
const gesture = sight((line) => [
  bust(line, { x: 62, yaw: -38, scale: 176, mood: "happy" }),
  fadeEdges(208, 152, 26, bust("mannequin", { x: 232, yaw: 10, scale: 190, pose: poses.wave })),
  finder([131, 49, 54, 54], 11),
]);

const otherStep: Pose = {
  legSwingR: 25,
  kneeR: 7,
  legSwingL: -15,
  kneeL: 22,
  ankleL: 4,
  armSwingR: -24,
  armSwingL: 24,
  elbow: 30,
  armOut: 7,
  waistTurn: 5,
  waistBend: 3,
  grip: 26,
};

/** The robot walks, as the gamepad makes it do. Several steps are visible. */
const walking = (line: Line): Picture => ({
  width: 900,
  height: 270,
  draw: () =>
    [0.07, 0.2, 1, 0.2, 0.07]
      .map((opacity, i) => {
        const view = { yaw: -52, pitch: 6, ...standing(line, 138), x: 158 + i * 146, y: 136 };
        return fadeGroup(opacity, drawScene(view, robot(line, i % 2 ? otherStep : poses.walk)));
      })
      .join(""),
});

const hips = { zefra: 440, pemko: 418 };
/**
 * The robot stands on the lower edge of the card, and looks at its open hand. The hand seems to hold what the card
 * shows in its middle.
 */
const hand = (line: Line): Picture => ({
  width: 900,
  height: 670,
  draw: () => {
    const view = { yaw: -20, pitch: 5, ...standing(line, 440), x: 234, y: hips[line] };
    return drawScene(view, robot(line, { ...poses.ready, headTurn: 16, headNod: 8 }));
  },
});

export const config: Pictures = {
  ...forEachLine("glow", glow),
  ...forEachLine("light-on", chest("open")),
  ...forEachLine("light-off", chest("unlit")),
  ...forEachLine("face", face),
  ...forEachLine("imitation", imitation),
  ...forEachLine("gesture", gesture),
  ...forEachLine("wake", wake),
  ...forEachLine("calibration", calibration),
  ...forEachLine("walking", walking),
  ...forEachLine("hand", hand),
  "joystick-device": sceneOf(141, 140, { yaw: -14, pitch: 56, scale: 88, look: [0, 0, 0.15] }, gamepad()),
};
