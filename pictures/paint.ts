import { toGradient, type Stop } from "./figure/shapes";
import type { Point } from "./figure/vectors";

let serial = 0;

/** A gradient for areas or lines: its definition, and the value that refers to it. */
export function gradient(from: Point, to: Point, stops: readonly Stop[]) {
  const id = `paint-${++serial}`;
  return { definition: toGradient(id, { from, to, stops }), url: `url(#${id})` };
}

export type Box = readonly [left: number, top: number, width: number, height: number];

/**
 * A rectangle with a gradient from one of its corners to another. [0, 0] is the upper left corner, [1, 1] the lower
 * right.
 */
export function sheet([x, y, width, height]: Box, stops: readonly Stop[], from: Point = [0, 0], to: Point = [0, 1]) {
  const corner = (share: Point): Point => [x + width * share[0], y + height * share[1]];
  const { definition, url } = gradient(corner(from), corner(to), stops);
  return `${definition}<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${url}"/>`;
}

/** A light that fades without a visible edge. */
export function softLight([x, y]: Point, radius: number, colour: string, strength: number) {
  const id = `paint-${++serial}`;
  const stops = [0, 0.15, 0.3, 0.45, 0.6, 0.8, 1].map((t) => {
    const opacity = strength * Math.exp(-4.2 * t * t) * (1 - t ** 4);
    return `<stop offset="${t}" stop-color="${colour}" stop-opacity="${opacity.toFixed(3)}"/>`;
  });
  return `<radialGradient id="${id}">${stops.join("")}</radialGradient><circle cx="${x}" cy="${y}" r="${radius}" fill="url(#${id})"/>`;
}

export const fadeGroup = (opacity: number, content: string) => `<g opacity="${opacity}">${content}</g>`;

const onCircle = ([x, y]: Point, radius: number, angle: number) => {
  const turn = (angle * Math.PI) / 180;
  return `${(x + radius * Math.cos(turn)).toFixed(2)} ${(y + radius * Math.sin(turn)).toFixed(2)}`;
};

/** An arc, clockwise from one angle to another. 0 is on the right, 90 at the bottom. */
export const arc = (centre: Point, radius: number, from: number, to: number) =>
  `M${onCircle(centre, radius, from)}A${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${onCircle(centre, radius, to)}`;

/** The marks of a measuring ring. Every tenth one is longer. */
export const ticks = (centre: Point, radius: number, count = 120) =>
  Array.from({ length: count }, (_, i) => {
    const angle = (i * 360) / count;
    return `M${onCircle(centre, radius, angle)}L${onCircle(centre, radius + (i % 10 ? 5 : 11), angle)}`;
  }).join("");

type Pen = { colour: string; width: number; opacity?: number };
export const stroke = (d: string, { colour, width, opacity = 1 }: Pen) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-opacity="${opacity}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Fades out the edges of a transparent picture over `band` pixels, so that no light or limb ends abruptly. */
export function fadeEdges(width: number, height: number, band: number, content: string, sides = band) {
  const mask = (length: number, band: number, to: Point) => {
    const id = `paint-${++serial}`;
    const stops = [
      [0, "#000000"],
      [band / length, "#FFFFFF"],
      [1 - band / length, "#FFFFFF"],
      [1, "#000000"],
    ] as const;
    const definition = `<mask id="${id}" maskUnits="userSpaceOnUse" x="0" y="0" width="${width}" height="${height}">`;
    return { definition: `${definition}${sheet([0, 0, width, height], stops, [0, 0], to)}</mask>`, url: `url(#${id})` };
  };
  const across = mask(width, sides, [1, 0]);
  const down = mask(height, band, [0, 1]);
  return `${across.definition}${down.definition}<g mask="${across.url}"><g mask="${down.url}">${content}</g></g>`;
}

/** A camera's viewfinder, with marks in the corners. */
export const finder = ([x, y, width, height]: Box, arm: number) => {
  const [right, bottom] = [x + width, y + height];
  const corners = [
    `M${x} ${y + arm}V${y}H${x + arm}`,
    `M${right - arm} ${y}H${right}V${y + arm}`,
    `M${right} ${bottom - arm}V${bottom}H${right - arm}`,
    `M${x + arm} ${bottom}H${x}V${bottom - arm}`,
  ];
  return stroke(corners.join(""), { colour: "#F5F5F5", width: 1.6, opacity: 0.6 });
};
