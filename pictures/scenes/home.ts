import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { standing } from "../framing";
import { fadeGroup, sheet, softLight, stroke, type Box } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures } from "../picture";
import { measuringRings, studio } from "../stage";

function backdrop(line: Line): Picture {
  // The figure keeps away from the edges: lower screens cut off 40 pixels at the top and at the bottom.
  const view = { yaw: -20, pitch: 5, x: 292, y: 430, ...standing(line, 350) };
  return {
    width: 1280,
    height: 800,
    density: 1.5,
    light: () => studio(line) + drawScene(view, floor()),
    draw: () => measuringRings(line) + drawScene(view, robot(line, poses.ready)),
  };
}

/** A robot in four poses. The one on the right is the brightest. */
function controlCenter(line: Line): Picture {
  const moments = [
    ["stand", 0.07],
    ["walk", 0.16],
    ["wave", 0.36],
    ["dance", 1],
  ] as const;
  const card: Box = [0, 0, 654, 225];
  const ground = [
    [0, "#2B303B"],
    [0.5, "#1E2129"],
    [1, "#171922"],
  ] as const;
  const veil = [
    [0, "#14171E", 0],
    [1, "#14171E", 0.96],
  ] as const;
  const light = () => sheet(card, ground, [0, 0], [1, 1]) + softLight([540, 96], 400, "#1AC49F", 0.4);
  const draw = () =>
    [
      ...moments.map(([pose, opacity], i) =>
        fadeGroup(
          opacity,
          drawScene({ yaw: -18, pitch: 4, ...standing(line, 138), x: 326 + i * 75, y: 138 }, robot(line, poses[pose])),
        ),
      ),
      sheet([0, 110, 654, 115], veil),
    ].join("");
  return { width: 654, height: 225, light, draw };
}

/** Clips on a timeline, and the robot that will perform them. */
function create(line: Line): Picture {
  const clip = (x: number, y: number, width: number, colour: string, opacity: number) =>
    `<rect x="${x}" y="${y}" width="${width}" height="20" rx="6" fill="${colour}" opacity="${opacity}"/>`;
  const ground = [
    [0, "#2A2C3B"],
    [1, "#171922"],
  ] as const;
  const bust =
    line === "zefra" ? { scale: 300, look: [0, 1.42, 0] as const } : { scale: 290, look: [0, 1.06, 0] as const };
  const light = () => sheet([0, 0, 376, 180], ground, [0, 0], [1, 1]) + softLight([306, 84], 300, "#903BE5", 0.42);
  const draw = () =>
    [
      clip(28, 104, 74, "#903BE5", 0.85),
      clip(106, 104, 46, "#903BE5", 0.45),
      clip(156, 104, 60, "#1AC49F", 0.8),
      clip(28, 130, 128, "#EA9659", 0.55),
      clip(160, 130, 56, "#4A4E5A", 1),
      stroke("M141 92v68", { colour: "#F5F5F5", width: 2 }),
      `<circle cx="141" cy="92" r="4" fill="#F5F5F5"/>`,
      drawScene(
        { yaw: 16, pitch: 4, ...bust, x: 302, y: 118 },
        robot(line, { ...poses.stand, headTilt: -5 }, { mood: "happy" }),
      ),
    ].join("");
  return { width: 376, height: 180, light, draw };
}

/** The background of a small card, lit from the left in this colour. */
function plate(colour: string): Picture {
  const ground = [
    [0, "#2B303B"],
    [1, "#191C24"],
  ] as const;
  const light = () => sheet([0, 0, 242, 78], ground, [0, 0], [1, 1]) + softLight([62, 39], 170, colour, 0.2);
  return { width: 242, height: 78, light };
}

export const home: Pictures = {
  zefra: backdrop("zefra"),
  pemko: backdrop("pemko"),
  ...forEachLine("control-center", controlCenter),
  ...forEachLine("create", create),
  fleet: plate("#0091DD"),
  tutorials: plate("#EA9659"),
};
