import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { sheet } from "../paint";
import type { Picture, Pictures } from "../picture";
import { measuringRings, studio } from "../stage";

const view = { yaw: -14, pitch: 6, scale: 338, look: [0, 0.8, 0], x: 318, y: 438 } as const;
const place = { centre: [306, 392], radius: 228 } as const;

/** A robot of each product line greets the user. The right half stays dark for the form. */
const backdrop: Picture = {
  width: 1280,
  height: 800,
  density: 1.5,
  light: () => {
    const veil = [
      [0, "#0A0B0F", 0],
      [1, "#0A0B0F", 0.55],
    ] as const;
    return studio("zefra", place) + drawScene(view, floor(1.7, 0.28)) + sheet([480, 0, 800, 800], veil, [0, 0], [1, 0]);
  },
  draw: () => {
    const pair = [
      robot("zefra", poses.wave, { at: [-0.3, -0.22] }),
      robot("pemko", { ...poses.stand, headTilt: 5, headTurn: 4, elbow: 18 }, { at: [0.4, 0.16] }),
    ];
    return measuringRings("zefra", place) + drawScene(view, pair);
  },
};

export const auth: Pictures = { backdrop };
