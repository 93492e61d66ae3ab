import { fadeGroup, sheet, softLight } from "../paint";
import type { Picture, Pictures } from "../picture";

const tabBar: Picture = {
  width: 1280,
  height: 80,
  light: () => {
    const ground = [
      [0, "#22252E"],
      [1, "#12141A"],
    ] as const;
    const edge = [
      [0, "#F5F5F5", 0],
      [0.5, "#F5F5F5", 0.22],
      [1, "#F5F5F5", 0],
    ] as const;
    return sheet([0, 0, 1280, 80], ground) + sheet([0, 0, 1280, 1], edge, [0, 0], [1, 0]);
  },
};

/** Light that rises from the lower edge under the active tab. */
const tabHighlight: Picture = {
  width: 255,
  height: 42,
  light: () => {
    const bar = [
      [0, "#F5F5F5", 0],
      [0.3, "#F5F5F5", 0.9],
      [0.7, "#F5F5F5", 0.9],
      [1, "#F5F5F5", 0],
    ] as const;
    const glow = `<g transform="translate(127.5 42) scale(1 0.32)">${softLight([0, 0], 127, "#C3D2F0", 0.5)}</g>`;
    return fadeGroup(0.9, glow) + sheet([40, 39, 175, 3], bar, [0, 0], [1, 0]);
  },
};

export const consoleFrame: Pictures = { "tab-bar": tabBar, "tab-highlight": tabHighlight };
