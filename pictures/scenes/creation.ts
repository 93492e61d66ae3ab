import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import type { Pose } from "../figure/skeleton";
import { growth, standing } from "../framing";
import { arc, sheet, softLight, stroke, ticks } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures } from "../picture";

const white = "#F5F5F5";
const event = "#903BE5";
const go = "#1AC49F";
const place = "#0091DD";
const warm = "#EA9659";
const slate = "#56678A";

const groove: Pose = {
  armOutL: 74,
  armTurnL: 82,
  elbowL: 78,
  armOutR: 58,
  armTurnR: -40,
  elbowR: 72,
  legOutL: 12,
  legSwingL: 14,
  kneeL: 26,
  legOutR: 9,
  legTurnR: 16,
  waistTurn: -12,
  waistTilt: 8,
  headTurn: 12,
  headTilt: -8,
  roll: -4,
  grip: 20,
};
const disco: Pose = {
  armOutL: 148,
  armTurnL: 10,
  elbowL: 6,
  armOutR: 52,
  armTurnR: -44,
  elbowR: 84,
  legOutL: 16,
  legOutR: 5,
  legSwingR: 16,
  kneeR: 30,
  waistTilt: -7,
  headTurn: 16,
  headTilt: 8,
  roll: 4,
  grip: 8,
};

/** The light of a large card: strong around the robot on the right, and weak around its tool on the left. */
function entryLight(colour: string): Picture {
  const ground = [
    [0, "#2B303B"],
    [1, "#171922"],
  ] as const;
  const light = () =>
    sheet([0, 0, 608, 120], ground, [0, 0], [1, 1]) +
    softLight([514, 60], 300, colour, 0.55) +
    softLight([60, 130], 220, colour, 0.18);
  return { width: 608, height: 120, light };
}

/** The tool's material is on the left, and the robot that performs it on the right. */
const entry = (line: Line, pose: Pose, tool: string, yaw: number): Picture => ({
  width: 608,
  height: 120,
  draw: () =>
    [
      tool,
      stroke(arc([514, 92], 76, 0, 359.9), { colour: white, width: 1.2, opacity: 0.16 }),
      stroke(ticks([514, 92], 84, 90), { colour: white, width: 1.2, opacity: 0.16 }),
      drawScene(
        { yaw, pitch: 4, scale: 148 * growth[line], look: [0, line === "zefra" ? 1.2 : 0.94, 0], x: 508, y: 78 },
        robot(line, pose, { mood: "happy" }),
      ),
    ].join(""),
});

const chip = (x: number, y: number, width: number, height: number, colour: string, opacity: number) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="5" fill="${colour}" opacity="${opacity}"/>`;

const clips = [
  chip(28, 36, 62, 18, place, 0.75),
  chip(94, 36, 34, 18, place, 0.35),
  chip(28, 60, 40, 18, event, 0.55),
  chip(72, 60, 56, 18, "#4A4E5A", 1),
  stroke("M84 26v62", { colour: white, width: 2, opacity: 0.9 }),
  `<circle cx="84" cy="26" r="3.5" fill="${white}"/>`,
].join("");

const graph = [
  stroke("M52 60H72C84 60 82 38 96 38M72 60C84 60 82 82 96 82", { colour: white, width: 1.6, opacity: 0.4 }),
  chip(28, 48, 24, 24, event, 1),
  chip(96, 26, 24, 24, go, 0.8),
  chip(96, 70, 24, 24, go, 0.8),
  `<circle cx="40" cy="60" r="4" fill="${white}"/>`,
].join("");

/** The background of a card, lit in this colour. */
function cardLight(colour: string, y: number, strength: number): Picture {
  const ground = [
    [0, "#1D212B"],
    [1, "#101218"],
  ] as const;
  const light = () => sheet([0, 0, 400, 224], ground) + softLight([200, y], 236, colour, strength);
  return { width: 400, height: 224, light };
}

/** The cover of a work: a moving robot in front of its ring, with space for a button at the lower left. */
const cover = (line: Line, pose: Pose): Picture => ({
  width: 400,
  height: 224,
  draw: () =>
    [
      stroke(arc([200, 108], 84, 0, 359.9), { colour: white, width: 1.2, opacity: 0.13 }),
      stroke(arc([200, 108], 92, 196, 236), { colour: white, width: 2, opacity: 0.6 }),
      stroke(arc([200, 108], 92, 244, 330), { colour: white, width: 2, opacity: 0.12 }),
      stroke(ticks([200, 108], 100, 90), { colour: white, width: 1.1, opacity: 0.14 }),
      drawScene({ yaw: -18, pitch: 5, ...standing(line, 108), x: 200, y: 120 }, floor(1.4, 0.3), robot(line, pose)),
    ].join(""),
});

/** The ring around the symbol on a card without a robot. */
const ring: Picture = {
  width: 400,
  height: 224,
  draw: () =>
    [
      stroke(arc([200, 112], 74, 0, 359.9), { colour: white, width: 1.2, opacity: 0.12 }),
      stroke(arc([200, 112], 82, 196, 236), { colour: white, width: 2, opacity: 0.5 }),
      stroke(ticks([200, 112], 90, 90), { colour: white, width: 1.1, opacity: 0.12 }),
    ].join(""),
};

export const creation: Pictures = {
  "entry-blue": entryLight(place),
  "entry-purple": entryLight(event),
  ...forEachLine("dance-builder", (line) => entry(line, groove, clips, -22)),
  automations: entry("zefra", poses.waveLeft, graph, -16),
  "more-features": entry("pemko", poses.waveLeft, "", -16),
  "cover-dance": cardLight(event, 90, 0.36),
  "cover-groove": cardLight(place, 90, 0.36),
  "cover-cheer": cardLight(warm, 90, 0.36),
  "cover-disco": cardLight(slate, 90, 0.36),
  ...forEachLine("cover-dance", (line) => cover(line, poses.dance)),
  ...forEachLine("cover-groove", (line) => cover(line, groove)),
  ...forEachLine("cover-cheer", (line) => cover(line, poses.cheer)),
  ...forEachLine("cover-disco", (line) => cover(line, disco)),
  ring,
  "task-on": cardLight(go, 112, 0.34),
  "task-off": cardLight(slate, 112, 0.36),
  teaching: cardLight(event, 112, 0.34),
};
