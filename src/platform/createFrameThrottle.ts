/** Half the time between two frames of a common screen. */
const HALF_FRAME_MS = 8;

/**
 * Returns a function that gets the time of each frame, and tells whether a tick is due. The ticks come as close to a
 * steady interval as the frames allow. After a delay, the next tick comes earlier, but never right after the previous one.
 */
export function createFrameThrottle(milliseconds: number, start: number) {
  let due = start + milliseconds;
  return (now: number) => {
    if (now < due - HALF_FRAME_MS) return false;
    due = Math.max(due + milliseconds, now + (milliseconds * 2) / 3);
    return true;
  };
}
