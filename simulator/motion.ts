/** A motion file: a line for each moment, its time first, then the joint angles. Robots and the cloud write the same. */
const HEADER = "time,waist,shoulder_left,shoulder_right,elbow_left,elbow_right";
const STEP = 0.5;

export function writeMotion(seconds: number) {
  const moments = Array.from({ length: Math.round(seconds / STEP) + 1 }, (_, i) => i * STEP);
  const angle = (time: number, wide: number, phase: number) => (wide * Math.sin(time * Math.PI + phase)).toFixed(3);
  const lines = moments.map((time) =>
    [time.toFixed(2), ...[0.2, 1.1, 1.1, 0.8, 0.8].map((wide, joint) => angle(time, wide, joint * 1.3))].join(),
  );
  return [HEADER, ...lines, ""].join("\n");
}

/** How long it takes to perform; nothing when the text is no motion, such as a page of HTML. */
export function lengthOfMotion(text: string) {
  const [header, ...lines] = text.trim().split("\n");
  const seconds = parseFloat(lines.at(-1) ?? "");
  return header?.startsWith("time,") && seconds > 0 ? seconds : undefined;
}
