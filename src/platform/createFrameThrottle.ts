/** Half the time between two frames of a common screen, in milliseconds. */
const HALF_FRAME = 8;

/**
 * Returns a function that gets the time of each frame, and picks the frames that are closest to a steady interval.
 * After a delay, the next one comes sooner, but two are never close together.
 */
export function createFrameThrottle(milliseconds: number, start: number) {
  let due = start + milliseconds;
  return (now: number) => {
    if (now < due - HALF_FRAME) return false;
    due = Math.max(due + milliseconds, now + (milliseconds * 2) / 3);
    return true;
  };
}
