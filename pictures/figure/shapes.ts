import type { Point } from "./vectors";

export type Stop = readonly [position: number, colour: string, opacity?: number];
export type Gradient = { from: Point; to: Point; stops: readonly Stop[] };

/** The elements of a picture: filled outlines, lines, and soft round lights or shadows. */
export type Shape =
  | { d: string; fill: string | Gradient }
  | { d: string; stroke: string; width: number; opacity?: number }
  | { halo: { centre: Point; radii: Point }; colour: string; opacity: number };

/** Shapes that belong together. Those that are further away are drawn first. */
export type Drawn = { depth: number; shapes: Shape[] };

let serial = 0;
const short = (value: number) => String(+value.toFixed(2));
const attributes = (values: Record<string, string | number | undefined>) =>
  Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ` ${name}="${typeof value === "number" ? short(value) : value}"`)
    .join("");

const stop = ([offset, colour, opacity]: Stop) =>
  `<stop${attributes({ offset, "stop-color": colour, "stop-opacity": opacity })}/>`;

export function toGradient(id: string, { from, to, stops }: Gradient) {
  const line = { id, gradientUnits: "userSpaceOnUse", x1: from[0], y1: from[1], x2: to[0], y2: to[1] };
  return `<linearGradient${attributes(line)}>${stops.map(stop).join("")}</linearGradient>`;
}

function haloGradient(id: string, colour: string) {
  const stops = [
    [0, colour, 0.9],
    [0.35, colour, 0.42],
    [0.65, colour, 0.12],
    [1, colour, 0],
  ] as const;
  return `<radialGradient id="${id}">${stops.map(stop).join("")}</radialGradient>`;
}

function element(shape: Shape) {
  if ("stroke" in shape) {
    const { d, stroke, width, opacity } = shape;
    const joints = { "stroke-linejoin": "round", "stroke-linecap": "round" };
    return `<path${attributes({ d, fill: "none", stroke, "stroke-width": width, ...joints, opacity })}/>`;
  }
  const id = `figure-${++serial}`;
  if ("halo" in shape) {
    const { centre, radii } = shape.halo;
    const oval = { cx: centre[0], cy: centre[1], rx: radii[0], ry: radii[1], opacity: shape.opacity };
    return `${haloGradient(id, shape.colour)}<ellipse${attributes({ ...oval, fill: `url(#${id})` })}/>`;
  }
  const { d, fill } = shape;
  if (typeof fill === "string") return `<path${attributes({ d, fill })}/>`;
  return `${toGradient(id, fill)}<path${attributes({ d, fill: `url(#${id})` })}/>`;
}

export const toSvg = (shapes: Shape[]) => shapes.map(element).join("");
