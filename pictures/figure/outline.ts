import { mix, type Point } from "./vectors";

export function hull(points: Point[]) {
  const sorted = [...points].sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  const isBent = ([ox, oy]: Point, [x, y]: Point, next: Point) => (x - ox) * (next[1] - oy) > (y - oy) * (next[0] - ox);
  const side = (cloud: Point[]) => {
    const edge: Point[] = [];
    for (const point of cloud) {
      while (edge.length > 1 && !isBent(edge.at(-2)!, edge.at(-1)!, point)) edge.pop();
      edge.push(point);
    }
    return edge.slice(0, -1);
  };
  return [...side(sorted), ...side(sorted.reverse())];
}

const rows = 44;

/** The outline of overlapping convex pieces along an axis: down along its left edge, and up along its right edge. */
export function outline(pieces: Point[][], [ax, ay]: Point): Point[] {
  const turned = pieces.map((piece) => piece.map(([x, y]): Point => [x * ax + y * ay, y * ax - x * ay]));
  const along = turned.flat().map(([s]) => s);
  const [low, high] = [Math.min(...along), Math.max(...along)];
  const left: Point[] = [];
  const right: Point[] = [];
  for (let i = 0; i <= rows; i++) {
    const s = mix(low, high, 0.5 - 0.5 * Math.cos(Math.PI * mix(0.004, 0.996, i / rows)));
    const crossings = turned.flatMap((piece) =>
      piece.flatMap((p, k) => {
        const q = piece[(k + 1) % piece.length]!;
        return p[0] <= s === q[0] <= s ? [] : [p[1] + ((q[1] - p[1]) * (s - p[0])) / (q[0] - p[0])];
      }),
    );
    if (!crossings.length) continue;
    left.push([s, Math.min(...crossings)]);
    right.unshift([s, Math.max(...crossings)]);
  }
  return [...left, ...right].map(([s, v]) => [s * ax - v * ay, s * ay + v * ax]);
}

/** In pixels: how far a straight line may be from the points that it replaces. */
const slack = 0.08;

function thin(points: Point[]): Point[] {
  const run = (first: number, last: number): Point[] => {
    const [x, y] = points[first]!;
    const [dx, dy] = [points[last]![0] - x, points[last]![1] - y];
    const length = Math.hypot(dx, dy) || 1;
    let worst = slack;
    let split = 0;
    for (let i = first + 1; i < last; i++) {
      const off = Math.abs(dx * (points[i]![1] - y) - dy * (points[i]![0] - x)) / length;
      if (off > worst) [worst, split] = [off, i];
    }
    return split ? [...run(first, split), ...run(split, last)] : [points[first]!];
  };
  const half = points.length >> 1;
  if (points.length < 4) return points;
  return [...run(0, half), ...run(half, points.length - 1), points.at(-1)!];
}

export const openPath = (points: Point[]) =>
  "M" +
  thin(points)
    .map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`)
    .join("L");
export const closedPath = (points: Point[]) => openPath(points) + "Z";
