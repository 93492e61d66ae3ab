/** The latest time for a keyframe, in seconds. The recording ends `CLOSING` seconds after its last keyframe. */
export const LATEST_KEYFRAME = 120;
/** In seconds. After the last keyframe, the robot takes this long to return to its natural stance. */
const CLOSING = 2;
/** In seconds: the shortest time between two keyframes. */
const GAP = 1;
/** In seconds. When the track stops, its position may differ from a whole second by this much. */
const TOLERANCE = 0.01;

export const endOfRecording = (keyframes: number[]) => keyframes.at(-1)! + CLOSING;

/** Why no keyframe can be recorded at this time. Undefined if it can. */
export function keyframeErrorAt(time: number, keyframes: number[]) {
  const last = keyframes.at(-1)!;
  if (time <= last + TOLERANCE) return "areaRecorded";
  return time < last + GAP - TOLERANCE ? "minInterval" : undefined;
}

/** The times in the robot's format: the keyframes, and the natural stance at the end. */
export const timeListOf = (keyframes: number[]) =>
  [...keyframes, endOfRecording(keyframes)].map((time) => time.toFixed(2));
