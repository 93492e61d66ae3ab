import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { forEachLine, type Pictures } from "../picture";
import { aside } from "../stage";

const views = {
  zefra: { scale: 440, look: [0, 0.36, 0.12] },
  pemko: { scale: 520, look: [0, 0.31, 0.08] },
} as const;

export const robotLink: Pictures = forEachLine("asleep", (line) =>
  aside(
    line,
    { width: 1018, height: 446 },
    { yaw: 18, pitch: 8, x: 236, ...views[line] },
    floor(0.5, 0.4),
    robot(line, poses.sleep, { mood: "closed" }),
  ),
);
