import type { Camera } from "./camera";
import { brightness, ink, lit, toHex } from "./light";
import { drawMark } from "./marks";
import { closedPath, hull, outline } from "./outline";
import { outwards, section, type Part } from "./part";
import { at, place, type Placement } from "./placement";
import { ramp, readRamp, type Sample } from "./ramp";
import type { Drawn, Gradient, Stop } from "./shapes";
import { between, clamp, cross, minus, plus, times, unit, type Point, type Vector } from "./vectors";

type Lit = { place: Point; colour: Vector; along: number };

/** The dark lines around a part, each with its width and its opacity. Close pictures have finer steps. */
const near = [
  [13, 0.06],
  [10, 0.07],
  [7, 0.09],
  [4.2, 0.12],
  [1.8, 0.5],
] as const;
const far = [
  [10, 0.1],
  [5, 0.16],
  [1.8, 0.5],
] as const;

/** The points around each cross-section, in the camera's coordinates. */
function surfaceOf(part: Part, placement: Placement, scale: number) {
  const isSmall = scale * Math.max(...part.rings.flatMap(([, width, depth]) => [width, depth])) < 14;
  const count = isSmall ? 14 : 40;
  const last = part.rings.length - 1;
  const steps = last * (isSmall ? 2 : 4);
  return Array.from({ length: steps + 1 }, (_, i) => {
    const edge = section(part, (last * i) / steps);
    return Array.from({ length: count }, (_, k) => at(placement, edge((k * 360) / count)));
  });
}

/** The light on every point of the surface that faces the camera. */
function light(part: Part, rows: Vector[][], middles: Vector[], see: Camera["see"]) {
  const steps = rows.length - 1;
  const surface: Lit[] = [];
  for (let i = 1; i < steps; i++) {
    const [before, row, next] = [rows[i - 1]!, rows[i]!, rows[i + 1]!];
    row.forEach((point, k) => {
      const round = minus(row[(k + 1) % row.length]!, row.at(k - 1)!);
      const normal = outwards(unit(cross(round, minus(next[k]!, before[k]!))), minus(point, middles[i]!));
      if (normal[2] <= 0) return;
      surface.push({ place: see(point), colour: lit(normal, part.material, point), along: i / steps });
    });
  }
  for (const end of [0, steps]) {
    const heart = middles[end]!;
    const normal = unit(minus(heart, middles[steps - end]!));
    if (normal[2] <= 0.05) continue;
    const colour = lit(normal, part.material, heart);
    for (let k = 0; k < rows[end]!.length; k += 2) {
      for (const share of [0.3, 0.8]) {
        surface.push({ place: see(between(heart, rows[end]![k]!, share)), colour, along: end / steps });
      }
    }
  }
  return surface;
}

/**
 * Draws a part as one outline with two gradients: the light across it and, above that, the light along it. Both are
 * read from the lit surface. Dark lines around the part separate it from what is behind it.
 */
export function drawShell(part: Part, world: Placement, camera: Camera): Drawn {
  const { see } = camera;
  const placement = place(camera.world, world);
  const rows = surfaceOf(part, placement, camera.scale);
  const middles = rows.map((row) => times(row.reduce(plus), 1 / row.length));
  const heart = middles[middles.length >> 1]!;

  const seen = rows.map((row) => row.map(see));
  const pieces = seen.slice(1).map((row, i) => hull([...seen[i]!, ...row]));
  const points = pieces.flat();
  const span = (k: 0 | 1) => Math.max(...points.map((p) => p[k])) - Math.min(...points.map((p) => p[k]));
  const extent = Math.max(span(0), span(1));

  const [start, end] = [see(middles[0]!), see(middles.at(-1)!)];
  const length = Math.hypot(end[0] - start[0], end[1] - start[1]);
  const isLong = length > 0.3 * extent;
  const axis: Point = isLong ? [(end[0] - start[0]) / length, (end[1] - start[1]) / length] : [0, 1];
  const across: Point = [-axis[1], axis[0]];
  const d = closedPath(outline(pieces, axis));

  const centre = see(heart);
  const offset = (point: Point, way: Point) => (point[0] - centre[0]) * way[0] + (point[1] - centre[1]) * way[1];
  const range = (list: Lit[], way: Point) => {
    const offsets = list.map(({ place }) => offset(place, way));
    return [Math.min(...offsets), Math.max(...offsets)] as const;
  };
  const gradient = (way: Point, [low, high]: readonly [number, number], stops: Stop[]): Gradient => ({
    from: [centre[0] + way[0] * low, centre[1] + way[1] * low],
    to: [centre[0] + way[0] * high, centre[1] + way[1] * high],
    stops,
  });

  const surface = light(part, rows, middles, see);
  const belt = isLong ? surface.filter(({ along }) => Math.abs(along - (part.belt ?? 0.5)) < 0.22) : surface;
  const width = range(belt, across);
  const colours = ramp(
    belt.map(({ place, colour }): Sample => [offset(place, across), colour]),
    ...width,
    16,
  );
  const height = range(surface, axis);
  const rest = ramp(
    surface.map(({ place, colour }): Sample => {
      const share = clamp((offset(place, across) - width[0]) / (width[1] - width[0] || 1));
      return [offset(place, axis), [brightness(colour), brightness(readRamp(colours, share)), 0]];
    }),
    ...height,
    12,
  );
  const corrections = rest.map(([position, [want, have]]): Stop => {
    if (want < have) return [position, ink, clamp(1 - want / have, 0, 0.9)];
    return [position, "#FFFFFF", clamp((want - have) / (1 - have))];
  });

  const zoom = camera.zoom(heart[2]);
  const weight = clamp(extent / zoom / 0.12, 0.25, 1) * (zoom / 420);
  return {
    depth: heart[2] + (part.lift ?? 0),
    shapes: [
      ...(camera.scale > 500 ? near : far).map(([pen, opacity]) => ({ d, stroke: ink, width: pen * weight, opacity })),
      {
        d,
        fill: gradient(
          across,
          width,
          colours.map(([position, colour]) => [position, toHex(colour)]),
        ),
      },
      { d, fill: gradient(axis, height, corrections) },
      ...(part.marks ?? []).flatMap((mark) => drawMark(mark, part, placement, camera)),
    ],
  };
}
