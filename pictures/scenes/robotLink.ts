import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { forEachLine, sceneOf, type Pictures } from "../picture";

export const robotLink: Pictures = forEachLine("asleep", (line) => {
  const size =
    line === "zefra" ? { scale: 455, look: [0, 0.37, 0.12] as const } : { scale: 540, look: [0, 0.31, 0.08] as const };
  return sceneOf(
    1018,
    446,
    { yaw: 30, pitch: 8, ...size, x: -285 },
    floor(1.2, 0.34),
    robot(line, poses.sleep, { mood: "closed" }),
  );
});
