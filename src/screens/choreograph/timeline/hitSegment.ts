import type { TimelineSegment } from "../tracks/track";

/** The item that a tap at that time means. It can be hit however short it is. */
export function hitSegment<Item>(segments: TimelineSegment<Item>[], time: number, shortest: number) {
  const hit = segments.find(
    ({ startTime, duration }) => time >= startTime && time < startTime + Math.max(duration, shortest),
  );
  return hit?.item;
}
