import { gamepad } from "../figure/gamepad";
import { poses } from "../figure/poses";
import type { Pose } from "../figure/skeleton";
import type { Mood } from "../figure/skin";
import { bar, floor } from "../figure/props";
import { jointMarks, robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, fadeEdges, fadeGroup, finder, gradient, softLight, stroke, ticks } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures, sceneOf } from "../picture";

const looks = {
  zefra: { glow: "#56678A", lamp: "#F5F5F5", scale: 192, heart: 1.04, shoulder: 1.5, top: 2.4, chin: 1.56 },
  pemko: { glow: "#2C64A8", lamp: "#7CC0FF", scale: 240, heart: 0.83, shoulder: 1.1, top: 2, chin: 1.2 },
};

const LIFT = 0.16;
const ring = [198, 196] as const;

/** Hung by its shoulders, arms a little out, every joint marked. */
function calibration(line: Line): Picture {
  const { glow, lamp, scale, heart, shoulder, top } = looks[line];
  const view = { yaw: 0, pitch: 3, scale, look: [0, heart, 0] as const, x: 198, y: 206 };
  const pose = { ...poses.calibrate, ankle: -12 };
  const draw = () => {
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
    const straps = [-0.19, 0.19].map((x) => bar([x, shoulder, -0.09], [x, top, -0.12], 0.013, "strap", -0.3));
    const figure = drawScene(view, straps, robot(line, pose, { lift: LIFT }), jointMarks(line, pose, { lift: LIFT }));
    return fadeEdges(396, 418, 14, rings.join("") + figure);
  };
  const light = () => softLight(ring, 198, glow, 0.55) + drawScene(view, floor(0.8, 0.3));
  return { width: 396, height: 418, draw, light };
}

const head = [92, 68] as const;

/** Head and chest, and the waves of the word that it listens for. */
function wake(line: Line): Picture {
  const { glow, lamp, chin } = looks[line];
  const view = { yaw: -20, pitch: 4, scale: 246, look: [0, chin, 0] as const, x: head[0], y: head[1] };
  const waves = [
    [58, 0.5],
    [75, 0.26],
    [92, 0.12],
  ] as const;
  return {
    width: 208,
    height: 152,
    light: () => softLight([92, 82], 108, glow, 0.7),
    draw: () =>
      waves.map(([r, opacity]) => stroke(arc(head, r, -34, 20), { colour: lamp, width: 2, opacity })).join("") +
      drawScene(view, robot(line, { ...poses.stand, headTilt: -5 }, { mood: "happy" })),
  };
}

type Bust = { x: number; yaw: number; scale: number; pose?: Pose; mood?: Mood };
/** Waist up, so that it stands on the lower edge of a card. */
function bust(figure: Line | "mannequin", { x, yaw, scale, pose = poses.stand, mood }: Bust) {
  const { chin } = looks[figure === "pemko" ? "pemko" : "zefra"];
  const size = figure === "pemko" ? 1.2 : 1;
  const view = { yaw, pitch: 4, scale: scale * size, look: [0, chin - 0.06, 0] as const, x, y: 66 };
  return drawScene(view, robot(figure, pose, { mood }));
}

/** What a robot of this line does with its camera; a wooden figure stands for whoever it sees. */
const sight = (draw: (line: Line) => string[]) => (line: Line) => ({
  width: 208,
  height: 152,
  light: () => softLight([104, 82], 104, looks[line].glow, 0.7),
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

/** The light on the chest, so near that no eyes are seen. */
const chest = (mood: Mood) => (line: Line) => {
  const { glow, chin } = looks[line];
  const view = { yaw: -20, pitch: 4, scale: 430, look: [0, chin - 0.32, 0] as const, x: 96, y: 86 };
  const light = () => softLight([92, 82], 108, glow, mood === "open" ? 0.9 : 0.3);
  return {
    width: 208,
    height: 152,
    light,
    draw: () => fadeEdges(208, 152, 30, drawScene(view, robot(line, poses.stand, { mood }))),
  };
};
export const config: Pictures = {
  ...forEachLine("light-on", chest("open")),
  ...forEachLine("light-off", chest("closed")),
  ...forEachLine("face", face),
  ...forEachLine("imitation", imitation),
  ...forEachLine("gesture", gesture),
  ...forEachLine("wake", wake),
  ...forEachLine("calibration", calibration),
  "joystick-device": sceneOf(141, 140, { yaw: -14, pitch: 56, scale: 88, look: [0, 0, 0.15] }, gamepad()),
};
