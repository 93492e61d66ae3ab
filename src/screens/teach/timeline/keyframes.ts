/** How long a recording may last, in seconds. */
export const LONGEST = 120;
/** By then the robot stands naturally again. */
const CLOSING = 2;
const GAP = 1;
/** A track that has come to rest may stand off a whole second by that. */
const BLUR = 0.01;

export const endOf = (keyframes: number[]) => keyframes.at(-1)! + CLOSING;

/** Why no keyframe can be recorded at a time; nothing when it can. */
export function refusalAt(time: number, keyframes: number[]) {
  const last = keyframes.at(-1)!;
  if (time <= last + BLUR) return "areaRecorded";
  return time < last + GAP - BLUR ? "minInterval" : undefined;
}

/** As the robot takes them: the keyframes, and the natural stance that closes the recording. */
export const timeListOf = (keyframes: number[]) => [...keyframes, endOf(keyframes)].map((time) => time.toFixed(2));
