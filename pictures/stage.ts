import type { View } from "./figure/camera";
import { drawScene, type Item } from "./figure/scene";
import type { Point } from "./figure/vectors";
import { arc, fadeEdges, fadeGroup, gradient, sheet, softLight, stroke, ticks } from "./paint";
import type { Line, Picture } from "./picture";

const looks = {
  zefra: { glow: "#56678A", lamp: "#F5F5F5" },
  pemko: { glow: "#2C64A8", lamp: "#7CC0FF" },
};

type Stage = { centre?: Point; radius?: number; width?: number; height?: number };

/** The dark studio: a soft light behind the figure, which is strongest inside the measuring rings. */
export function studio(line: Line, { centre = [300, 372], radius = 236, width = 1280, height = 800 }: Stage = {}) {
  const [x, y] = centre;
  const corner: Point = [x - radius, y - radius];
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
    softLight([x, y - 20], 640, looks[line].glow, 0.5),
    disc.definition,
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="${disc.url}"/>`,
  ].join("");
}

/** The rings around a figure, as if it were measured. */
export function measuringRings(line: Line, { centre = [300, 372], radius = 236 }: Stage = {}) {
  const { lamp } = looks[line];
  const [x, y] = centre;
  const light = gradient(
    [x - radius, y - radius],
    [x + radius / 2, y + radius],
    [
      [0, lamp, 0.5],
      [0.55, lamp, 0.12],
      [1, lamp, 0],
    ],
  );
  return [
    light.definition,
    stroke(arc(centre, radius, 0, 359.9), { colour: light.url, width: 1.5 }),
    stroke(ticks(centre, radius + 46), { colour: light.url, width: 1.5 }),
    stroke(arc(centre, radius + 24, 200, 236), { colour: lamp, width: 3, opacity: 0.8 }),
    stroke(arc(centre, radius + 24, 240, 338), { colour: lamp, width: 3, opacity: 0.14 }),
  ].join("");
}

/** A figure on the left of a wide picture, with faint rings behind it. The text is on the right. */
export function aside(line: Line, { width, height }: Pick<Picture, "width" | "height">, view: View, ...items: Item[]) {
  const place = { centre: [height / 2, height / 2] as const, radius: height / 2 - 80 };
  const draw = () =>
    fadeEdges(
      width,
      height,
      14,
      fadeGroup(0.3, measuringRings(line, place)) + drawScene({ y: height / 2, ...view }, ...items),
    );
  return { width, height, draw };
}
