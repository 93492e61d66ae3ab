import { poses } from "../figure/poses";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { arc, fadeGroup, gradient, sheet, softLight, stroke, ticks } from "../paint";
import { forEachLine, type Line, type Picture, type Pictures } from "../picture";

const white = "#F5F5F5";
const go = "#1AC49F";

const empty = (line: Line): Picture => ({
  width: 128,
  height: 128,
  draw: () => {
    const disc = `<circle cx="64" cy="64" r="56" fill="#1E2026" stroke="#373B45" stroke-width="1.5"/>`;
    const size =
      line === "zefra"
        ? { scale: 118, look: [0, 0.37, 0.12] as const }
        : { scale: 134, look: [0, 0.32, 0.08] as const };
    const view = { yaw: 18, pitch: 8, ...size, x: 64, y: 68 };
    return disc + fadeGroup(0.85, drawScene(view, robot(line, poses.sleep, { mood: "closed" })));
  },
});

/**
 * An open ring with a fading tail, which the app rotates. It consists of many faint arcs that end at the same point.
 */
const loading: Picture = {
  width: 80,
  height: 80,
  draw: () =>
    Array.from({ length: 60 }, (_, i) =>
      stroke(arc([40, 40], 31, i * 5, 302), { colour: white, width: 7, opacity: 0.05 }),
    ).join(""),
};

/** The tick in the lower right corner of a selected card. */
const chosen: Picture = {
  width: 50,
  height: 50,
  draw: () =>
    `<path d="M50 0V30A20 20 0 0 1 30 50H0Z" fill="${white}"/>` +
    stroke("M25 34L31 40L42 27", { colour: "#0A0B0F", width: 3.5 }),
};

const ringOuter: Picture = {
  width: 400,
  height: 400,
  draw: () => {
    const centre = [200, 200] as const;
    return [
      stroke(ticks(centre, 186), { colour: white, width: 1.5, opacity: 0.3 }),
      stroke(arc(centre, 174, 0, 359.9), { colour: white, width: 1.5, opacity: 0.1 }),
      stroke(arc(centre, 174, 200, 262), { colour: white, width: 3.5, opacity: 0.9 }),
      stroke(arc(centre, 174, 20, 128), { colour: white, width: 3.5, opacity: 0.28 }),
    ].join("");
  },
};

const ringInner: Picture = {
  width: 332,
  height: 332,
  draw: () => {
    const centre = [166, 166] as const;
    return [
      stroke(arc(centre, 146, 0, 359.9), { colour: white, width: 1.5, opacity: 0.14 }),
      stroke(arc(centre, 146, 320, 415), { colour: go, width: 5 }),
      stroke(arc(centre, 146, 130, 180), { colour: go, width: 5, opacity: 0.35 }),
      stroke(arc(centre, 132, 70, 300), { colour: white, width: 1.5, opacity: 0.2 }),
      softLight([277.8, 72.1], 18, go, 0.7),
      `<circle cx="277.8" cy="72.1" r="5.5" fill="${white}"/>`,
    ].join("");
  },
};

const ringBackdrop: Picture = {
  width: 1280,
  height: 800,
  light: () => {
    const ground = [
      [0, "#0A0B0F"],
      [0.5, "#10131A"],
      [1, "#0A0B0F"],
    ] as const;
    return sheet([0, 0, 1280, 800], ground) + softLight([640, 400], 620, "#56678A", 0.4);
  },
};

/** A line from a card or a detail at the lower left to the picture on the right. */
const pointer: Picture = {
  width: 138,
  height: 48,
  draw: () => {
    const { definition, url } = gradient(
      [0, 0],
      [138, 0],
      [
        [0, "#F5F5F5", 0.15],
        [1, "#F5F5F5", 0.9],
      ],
    );
    const line = stroke("M2 42H62L98 8H126", { colour: url, width: 1.5 });
    return `${definition}${line}<circle cx="130" cy="8" r="7" fill="#F5F5F5" opacity="0.2"/><circle cx="130" cy="8" r="3.5" fill="#F5F5F5"/>`;
  },
};

export const core: Pictures = {
  ...forEachLine("empty", empty),
  loading,
  chosen,
  pointer,
  "ring-outer": ringOuter,
  "ring-inner": ringInner,
  "ring-backdrop": ringBackdrop,
};
