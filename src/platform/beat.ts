/** Half the time between two frames of a common screen, in milliseconds. */
const HALF_FRAME = 8;

/**
 * Of all frames, picks those nearest to a steady beat. It is given the time of each, and of the start.
 * After a hold-up the next beat comes sooner, but no two are bunched.
 */
export function createBeat(milliseconds: number, start: number) {
  let due = start + milliseconds;
  return (now: number) => {
    if (now < due - HALF_FRAME) return false;
    due = Math.max(due + milliseconds, now + (milliseconds * 2) / 3);
    return true;
  };
}
