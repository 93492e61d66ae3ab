/** The size of a pad with its halo, in design pixels. */
export const padSizeOf = (threeGear: boolean) => (threeGear ? 312 : 314);
/** The `viewBox` of a pad's drawings, with 0, 0 in the middle. */
export function padViewBoxOf(threeGear: boolean) {
  const box = padSizeOf(threeGear);
  return `${-box / 2} ${-box / 2} ${box} ${box}`;
}

/** The directions in which a pad can be pushed, in degrees clockwise from the right. */
export const padDirections = { left: [0, 90, 180, 270], right: [0, 180] };

type Gap = { at: number; width: number };

/**
 * The path of a ring around 0, 0 that has gaps. `at` is the middle of a gap, in degrees clockwise from the right.
 * `width` is the straight distance between its ends.
 */
export function brokenRing(radius: number, gaps: Gap[]) {
  const cuts = gaps
    .map(({ at, width }) => ({ at: (at * Math.PI) / 180, half: Math.asin(width / 2 / radius) }))
    .sort((a, b) => a.at - b.at);
  const point = (angle: number) => `${(radius * Math.cos(angle)).toFixed(2)} ${(radius * Math.sin(angle)).toFixed(2)}`;
  return cuts
    .map(({ at, half }, i) => {
      const next = cuts[i + 1] ?? { at: cuts[0]!.at + 2 * Math.PI, half: cuts[0]!.half };
      const [from, to] = [at + half, next.at - next.half];
      return `M${point(from)}A${radius} ${radius} 0 ${to - from > Math.PI ? 1 : 0} 1 ${point(to)}`;
    })
    .join("");
}

/** An arrowhead that points to the right, with its base on 0, 0. */
export const CHEVRON = "M7.823 0L0 9.127L2.98 0L0 -9.127Z";
