import type { Point } from "./figure/vectors";
import { arc, gradient, sheet, softLight, stroke, ticks } from "./paint";
import type { Line } from "./picture";

const looks = {
  zefra: { glow: "#56678A", lamp: "#F5F5F5" },
  pemko: { glow: "#2C64A8", lamp: "#7CC0FF" },
};

type Stage = { centre?: Point; radius?: number; width?: number; height?: number };

/** The night studio: one soft light behind the figure, and measuring rings. */
export function stage(line: Line, { centre = [300, 372], radius = 236, width = 1280, height = 800 }: Stage = {}) {
  const { glow, lamp } = looks[line];
  const [x, y] = centre;
  const corner: Point = [x - radius, y - radius];
  const rings = gradient(
    corner,
    [x + radius / 2, y + radius],
    [
      [0, lamp, 0.5],
      [0.55, lamp, 0.12],
      [1, lamp, 0],
    ],
  );
  const disc = gradient(
    corner,
    [x + radius, y + radius],
    [
      [0, "#FFFFFF", 0.07],
      [1, "#FFFFFF", 0],
    ],
  );
  const sky = [
    [0, "#14171F"],
    [0.62, "#0E1016"],
    [1, "#0A0B0F"],
  ] as const;
  return [
    sheet([0, 0, width, height], sky),
    softLight([x, y - 20], 640, glow, 0.5),
    rings.definition,
    disc.definition,
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="${disc.url}" stroke="${rings.url}" stroke-width="1.5"/>`,
    stroke(ticks(centre, radius + 46), { colour: rings.url, width: 1.5 }),
    stroke(arc(centre, radius + 24, 200, 236), { colour: lamp, width: 3, opacity: 0.8 }),
    stroke(arc(centre, radius + 24, 240, 338), { colour: lamp, width: 3, opacity: 0.14 }),
  ].join("");
}
