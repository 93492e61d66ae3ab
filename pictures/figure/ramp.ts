import { between, clamp, mix, plus, times, type Vector } from "./vectors";

export type Sample = readonly [position: number, colour: Vector];

/** Turns colours that are scattered along a line into evenly spaced, soft gradient stops from 0 to 1. */
export function ramp(samples: Sample[], low: number, high: number, count: number): Sample[] {
  const reach = ((high - low) / count) * 1.5 || 1;
  return Array.from({ length: count + 1 }, (_, i) => i / count).flatMap((position) => {
    let sum: Vector = [0, 0, 0];
    let total = 0;
    for (const [place, colour] of samples) {
      const off = ((place - mix(low, high, position)) / reach) ** 2;
      if (off >= 5) continue;
      const weight = Math.exp(-off);
      total += weight;
      sum = plus(sum, times(colour, weight));
    }
    return total > 1e-6 ? [[position, times(sum, 1 / total)] as const] : [];
  });
}

export function readRamp(stops: Sample[], position: number) {
  const next = clamp(
    stops.findIndex(([place]) => place >= position),
    1,
    stops.length - 1,
  );
  const [[from, a], [to, b]] = [stops[next - 1]!, stops[next]!];
  return between(a, b, clamp((position - from) / (to - from || 1)));
}
