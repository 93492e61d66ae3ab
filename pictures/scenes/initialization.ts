import { poses } from "../figure/poses";
import { crate, floor } from "../figure/props";
import { rack } from "../figure/rack";
import { robot } from "../figure/robot";
import { growth, hanging, lying, slingOf, standing } from "../framing";
import { arc, stroke } from "../paint";
import { closeUp, forEachLine, sceneOf, type Picture, type Pictures } from "../picture";

const front = { yaw: 0, pitch: 4, scale: 172, look: [0, 1.08, 0] } as const;

/** An arrow on the floor. The app shows it between a robot from the side and the same robot from the front. */
const turn: Picture = {
  width: 60,
  height: 30,
  draw: () => {
    const pen = { colour: "#82889A", width: 2.5 };
    const ground = `<g transform="translate(28 9) scale(1 0.55)">${stroke(arc([0, 0], 24, 20, 180), pen)}</g>`;
    return ground + stroke("M43 16.5L50.5 13.5L50.7 21.5", pen);
  },
};

export const initialization: Pictures = {
  ...forEachLine("lying", (line) =>
    sceneOf(436, 350, { ...lying(line, 212), y: 22 }, floor(1 / growth[line], 0.34), robot(line, poses.lie)),
  ),
  ...forEachLine("front", (line) =>
    sceneOf(396, 418, front, floor(1.1), rack(), slingOf(line), robot(line, poses.calibrate)),
  ),
  ...forEachLine("hanging", (line) => sceneOf(396, 418, front, floor(1.1), hanging(line))),
  ...forEachLine("standing", (line) =>
    sceneOf(
      396,
      418,
      { yaw: 14, pitch: 5, ...standing(line, 218) },
      floor(0.9 / growth[line]),
      robot(line, poses.stand),
    ),
  ),
  ...forEachLine("side", (line) => {
    const view = { yaw: -90, pitch: 4, scale: 158, look: [0, 0.93, 0] } as const;
    return sceneOf(175, 320, view, floor(0.7), slingOf(line), robot(line, poses.stand));
  }),
  ...forEachLine("chest", (line) => {
    const look = [0, line === "zefra" ? 1.24 : 0.86, 0] as const;
    return closeUp(350, 208, { yaw: -12, pitch: 4, scale: 500, look }, robot(line, poses.stand));
  }),
  ...forEachLine("feet-down", (line) => {
    const view = { yaw: -28, pitch: 12, scale: 480, look: [0, 0.14, 0] } as const;
    return closeUp(350, 208, view, floor(0.42, 0.5), robot(line, poses.stand));
  }),
  ...forEachLine("feet-lifted", (line) => {
    const view = { yaw: -28, pitch: 12, scale: 440, look: [0, 0.18, 0] } as const;
    return closeUp(350, 208, view, floor(0.42, 0.5), robot(line, poses.hang, { lift: 0.13 }));
  }),
  "box-seated": sceneOf(
    687,
    435,
    { yaw: -30, pitch: 14, scale: 226, look: [0.1, 0.54, 0.2] },
    floor(1.6, 0.3),
    crate({ seat: 0.3 }),
    robot("zefra", poses.seat, { lift: 0.065, at: [0, -0.1] }),
  ),
  "box-standing": sceneOf(
    687,
    435,
    { yaw: -30, pitch: 12, scale: 188, look: [0.1, 0.74, 0.2] },
    floor(1.8, 0.3),
    crate(),
    robot("zefra", poses.stand, { lift: 0.07 }),
  ),
  turn,
};
