import { poses } from "../figure/poses";
import { floor } from "../figure/props";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { standing } from "../framing";
import { arc, fadeGroup, gradient, softLight, stroke, ticks } from "../paint";
import type { Picture, Pictures } from "../picture";

/** The empty stage, on which a robot waits in its ring. */
const noVideo: Picture = {
  width: 168,
  height: 168,
  density: 3,
  draw: () => {
    const ring = gradient(
      [20, 8],
      [140, 160],
      [
        [0, "#F5F5F5", 0.7],
        [0.6, "#F5F5F5", 0.2],
        [1, "#F5F5F5", 0.05],
      ],
    );
    return [
      softLight([84, 80], 84, "#56678A", 0.5),
      ring.definition,
      `<circle cx="84" cy="80" r="62" fill="none" stroke="${ring.url}"/>`,
      stroke(ticks([84, 80], 72, 60), { colour: ring.url, width: 1, opacity: 0.7 }),
      stroke(arc([84, 80], 67, 200, 236), { colour: "#F5F5F5", width: 1.5, opacity: 0.8 }),
      fadeGroup(
        0.62,
        drawScene(
          { yaw: -16, pitch: 5, ...standing("zefra", 74), x: 84, y: 84 },
          floor(0.7, 0.4),
          robot("zefra", poses.ready),
        ),
      ),
    ].join("");
  },
};

export const choreograph: Pictures = { "no-video": noVideo };
