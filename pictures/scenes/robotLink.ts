import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { forEachLine, sceneOf, type Pictures } from "../picture";

export const robotLink: Pictures = forEachLine("asleep", (line) => {
  const size =
    line === "zefra" ? { scale: 440, look: [0, 0.36, 0.12] as const } : { scale: 520, look: [0, 0.31, 0.08] as const };
  return sceneOf(
    1018,
    446,
    { yaw: 30, pitch: 8, ...size, x: -262 },
    floor(0.5, 0.4),
    robot(line, poses.sleep, { mood: "closed" }),
  );
});
