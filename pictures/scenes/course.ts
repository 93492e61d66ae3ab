import { arc, sheet, softLight, stroke, ticks } from "../paint";
import type { Pictures } from "../picture";

export const course: Pictures = {
  /** The app shows this cover for tutorials without a picture, and writes a text on it. */
  "cover-default": {
    width: 177,
    height: 100,
    density: 4,
    draw: () => {
      const ground = [
        [0, "#2C313D"],
        [1, "#14161D"],
      ] as const;
      const white = (width: number, opacity: number) => ({ colour: "#F5F5F5", width, opacity });
      return [
        sheet([0, 0, 177, 100], ground),
        softLight([88, 46], 120, "#7D93C4", 0.42),
        stroke(arc([88.5, 50], 62, 0, 359.9), white(0.8, 0.16)),
        stroke(ticks([88.5, 50], 70, 80), white(0.7, 0.14)),
        stroke(arc([88.5, 50], 66, 200, 240), white(1.4, 0.5)),
      ].join("");
    },
  },
};
