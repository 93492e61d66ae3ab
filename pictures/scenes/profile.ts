import { poses } from "../figure/poses";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, sheet, softLight, stroke, ticks } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures } from "../picture";

/** A robot's head and chest, with its eyes at the height `y`. */
function bust(line: Line, { x, y, scale, yaw }: { x: number; y: number; scale: number; yaw: number }) {
  const look = [0, line === "zefra" ? 1.56 : 1.2, 0] as const;
  return drawScene(
    { yaw, pitch: 4, scale, look, x, y },
    robot(line, { ...poses.stand, headTilt: -4 }, { mood: "happy" }),
  );
}

/** Fades the header into the colour of the page. */
const headerShade = () =>
  sheet(
    [0, 60, 1280, 160],
    [
      [0, "#0A0B0F", 0],
      [0.25, "#0A0B0F", 0.06],
      [0.5, "#0A0B0F", 0.28],
      [0.75, "#0A0B0F", 0.68],
      [1, "#0A0B0F"],
    ],
  );

const header: Picture = {
  width: 1280,
  height: 220,
  light: () => {
    const sky = [
      [0, "#1B202B"],
      [1, "#0A0B0F"],
    ] as const;
    return sheet([0, 0, 1280, 220], sky) + softLight([1010, 110], 460, "#56678A", 0.6) + headerShade();
  },
  draw: () => {
    const ring = { colour: "#F5F5F5", width: 1.5, opacity: 0.16 };
    return [
      stroke(arc([1010, 190], 150, 180, 359.9), ring),
      stroke(ticks([1010, 190], 172), ring),
      bust("zefra", { x: 930, y: 84, scale: 260, yaw: 12 }),
      bust("pemko", { x: 1090, y: 112, scale: 250, yaw: 18 }),
      headerShade(),
    ].join("");
  },
};

const avatar: Picture = {
  width: 100,
  height: 100,
  draw: () => {
    const ground = [
      [0, "#56678A"],
      [1, "#1E2026"],
    ] as const;
    const clip = `<clipPath id="round"><circle cx="50" cy="50" r="50"/></clipPath>`;
    const content = sheet([0, 0, 100, 100], ground) + bust("zefra", { x: 50, y: 46, scale: 236, yaw: 14 });
    return `${clip}<g clip-path="url(#round)">${content}</g>`;
  },
};

export const profile: Pictures = {
  header,
  avatar,
  ...forEachLine("robot", (line) => ({
    width: 120,
    height: 120,
    draw: () => bust(line, { x: 60, y: 48, scale: 206, yaw: -16 }),
  })),
};
