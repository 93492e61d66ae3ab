/**
 * A motion file has a line for each moment, with the time and the joint angles. Robots and the cloud use the same
 * format.
 */
const HEADER = "time,waist,shoulder_left,shoulder_right,elbow_left,elbow_right";
const STEP_SECONDS = 0.5;

type Pose = string[];
export const naturalStance: Pose = ["0.000", "0.000", "0.000", "0.000", "0.000"];
/** The joint angles of an example movement, this many seconds after its start. */
export const poseAt = (seconds: number): Pose =>
  [0.2, 1.1, 1.1, 0.8, 0.8].map((wide, joint) => (wide * Math.sin(seconds * Math.PI + joint * 1.3)).toFixed(3));

export const writePoses = (moments: [seconds: number, pose: Pose][]) =>
  [HEADER, ...moments.map(([seconds, pose]) => [seconds.toFixed(2), ...pose].join()), ""].join("\n");

export const writeMotion = (seconds: number) =>
  writePoses(
    Array.from({ length: Math.round(seconds / STEP_SECONDS) + 1 }, (_, i) => [
      i * STEP_SECONDS,
      poseAt(i * STEP_SECONDS),
    ]),
  );

/** The length of a motion in seconds, or undefined if the text is not a motion, but for example an HTML page. */
export function lengthOfMotion(text: string) {
  const [header, ...lines] = text.trim().split("\n");
  const seconds = parseFloat(lines.at(-1) ?? "");
  return header?.startsWith("time,") && seconds > 0 ? seconds : undefined;
}
