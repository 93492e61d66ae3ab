import type { Camera } from "./camera";
import { lit, toHex } from "./light";
import { closedPath, openPath } from "./outline";
import { facing, rounded, section, type Mark, type Panel, type Part, type Spot } from "./part";
import { at, type Placement } from "./placement";
import { ramp, type Sample } from "./ramp";
import type { Shape } from "./shapes";
import { cos, minus, mix, plus, sin, spline, times, unit, type Point, type Vector } from "./vectors";

/** The shell on which a mark is drawn. */
type Ground = { part: Part; placement: Placement; camera: Camera };

const pointAt = ({ part, placement }: Ground, [u, angle]: Spot) => at(placement, section(part, u)(angle));
const onPicture = (ground: Ground, spot: Spot) => ground.camera.see(pointAt(ground, spot));
const front = ({ part, placement }: Ground, spot: Spot) => facing(part, spot, placement)[2];

type Groove = Extract<Mark, { groove: unknown }>;
function drawGroove({ groove, width = 1.3, opacity = 0.62, colour }: Groove, ground: Ground): Shape[] {
  const pen = (width * ground.camera.scale) / 420;
  const runs: Point[][] = [[]];
  const steps = groove.length * 8;
  for (let k = 0; k <= steps; k++) {
    const spot = spline(groove, ((groove.length - 1) * k) / steps);
    if (front(ground, spot) > 0.06) runs.at(-1)!.push(onPicture(ground, spot));
    else if (runs.at(-1)!.length) runs.push([]);
  }
  return runs
    .filter((run) => run.length > 1)
    .flatMap((run) => {
      if (colour) return [{ d: openPath(run), stroke: colour, width: pen }];
      const lower = run.map(([x, y]): Point => [x + pen * 0.6, y + pen * 0.6]);
      return [
        { d: openPath(lower), stroke: "#FFFFFF", width: pen * 0.7, opacity: 0.28 },
        { d: openPath(run), stroke: "#0A0C12", width: pen, opacity },
      ];
    });
}

type Lamp = Extract<Mark, { lamp: unknown }>;
function drawLamp({ lamp, size: [width, height], corner = 2, colour, glow, core }: Lamp, ground: Ground): Shape[] {
  const facingUs = front(ground, lamp);
  if (facingUs < 0.08) return [];
  const { scale, see } = ground.camera;
  const [u, angle] = lamp;
  const heart = pointAt(ground, lamp);
  const right = unit(minus(pointAt(ground, [u, angle - 2]), pointAt(ground, [u, angle + 2])));
  const up = unit(minus(pointAt(ground, [u + 0.05, angle]), pointAt(ground, [u - 0.05, angle])));
  const oval = (share: number) => {
    const edge = Array.from({ length: 36 }, (_, i): Vector => {
      const aside = (rounded(cos(i * 10), corner) * width * share) / 2;
      const above = (rounded(sin(i * 10), corner) * height * share) / 2;
      return plus(heart, plus(times(right, aside), times(up, above)));
    });
    return closedPath(edge.map(see));
  };
  const bloom = 0.026 * scale;
  const radii = [(width * scale * facingUs) / 2 + bloom, (height * scale) / 2 + bloom] as const;
  return [
    { halo: { centre: see(heart), radii }, colour: glow, opacity: 0.8 * facingUs },
    { d: oval(1), fill: colour },
    ...(core ? [{ d: oval(0.52), fill: core }] : []),
  ];
}

/** The outline of the part of a panel that the camera sees: up along its left edge, and down along its right edge. */
function panelEdge({ u: [low, high], angles: [first, last], corner }: Panel, ground: Ground) {
  const left: Point[] = [];
  const right: Point[] = [];
  for (let i = 0; i <= 26; i++) {
    const height = -cos((180 * i) / 26);
    const u = mix(low, high, (height + 1) / 2);
    const half = ((last - first) / 2) * Math.max(0, 1 - Math.abs(height) ** corner) ** (1 / corner);
    const row = Array.from({ length: 25 }, (_, k): Spot => [u, (first + last) / 2 + half * (k / 12 - 1)])
      .filter((spot) => front(ground, spot) > 0.01)
      .map((spot) => onPicture(ground, spot));
    if (!row.length) continue;
    left.push(row[0]!);
    right.unshift(row.at(-1)!);
  }
  return left.length < 3 ? [] : [...left, ...right];
}

type PanelMark = Extract<Mark, { panel: unknown }>;
function drawPanel(mark: PanelMark, ground: Ground): Shape[] {
  const edge = panelEdge(mark.panel, ground);
  if (!edge.length) return [];
  const d = closedPath(edge);
  const [xs, ys] = [edge.map(([x]) => x), edge.map(([, y]) => y)];
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  if ("sheen" in mark) {
    const fades = [
      [0, 1],
      [0.35, 0.45],
      [1, 0],
    ] as const;
    const stops = fades.map(([position, share]) => [position, "#DCE8FF", mark.sheen * share] as const);
    return [{ d, fill: { from: [left, top], to: [mix(left, right, 0.75), bottom], stops } }];
  }
  const { u, angles } = mark.panel;
  const samples = Array.from({ length: 41 }, (_, k): Spot => [(u[0] + u[1]) / 2, mix(...angles, k / 40)])
    .filter((spot) => front(ground, spot) > 0.01)
    .map((spot): Sample => {
      const normal = facing(ground.part, spot, ground.placement);
      return [onPicture(ground, spot)[0], lit(normal, mark.material, pointAt(ground, spot))];
    });
  if (samples.length < 2) return [];
  const stops = ramp(samples, left, right, 12).map(([position, colour]) => [position, toHex(colour)] as const);
  return [{ d, fill: { from: [left, 0], to: [right, 0], stops } }];
}

export function drawMark(mark: Mark, part: Part, placement: Placement, camera: Camera) {
  const ground = { part, placement, camera };
  if ("groove" in mark) return drawGroove(mark, ground);
  if ("lamp" in mark) return drawLamp(mark, ground);
  return drawPanel(mark, ground);
}
