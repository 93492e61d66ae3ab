/** The start of each clip on a track, and the length of the whole track, in seconds. */
export type Timeline = { starts: number[]; total: number };

/**
 * In seconds. Sums of lengths are inexact, so a time this close to the start of a clip already belongs to that clip.
 */
const ROUNDING = 0.001;

/**
 * Lays clips end to end. The length of a clip may be unknown until its file has loaded. Until then, the clip gets an
 * equal share of the total.
 * `declared` is the length that a work claims to have. This length is rounded, but known from the start.
 */
export function buildTimeline(lengths: (number | undefined)[], declared = 0): Timeline {
  const known = lengths.reduce<number>((sum, length = 0) => sum + length, 0);
  const total = lengths.length > 1 ? declared || known : known || declared;
  let end = 0;
  const starts = lengths.map((length = total / lengths.length) => (end += length) - length);
  return { starts, total };
}

/** The index of the clip at this time, and the position in the clip. After the end, the last clip counts. */
export function findClip({ starts, total }: Timeline, time: number) {
  const at = Math.min(Math.max(time, 0), total);
  // While no length is known, all clips start at 0. The first one then counts.
  const next = at > 0 ? starts.findIndex((start) => start > at + ROUNDING) : 1;
  const index = next < 0 ? starts.length - 1 : next - 1;
  return { index, position: Math.max(at - (starts[index] ?? 0), 0) };
}
