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

/** The background of a task's flow: a grid of points that fades towards its edges. */
const flow: Picture = {
  width: 738,
  height: 488,
  light: () => {
    const ground = [
      [0, "#0E1016"],
      [1, "#0A0B0F"],
    ] as const;
    return sheet([0, 0, 738, 488], ground) + softLight([369, 200], 470, "#56678A", 0.14);
  },
  draw: () => {
    const rows = Array.from({ length: 20 }, (_, row) => 16 + row * 24);
    const columns = Array.from({ length: 31 }, (_, column) => 9 + column * 24);
    return rows
      .flatMap((y) =>
        columns.map((x) => {
          const opacity = 0.26 * Math.exp(-1.1 * (((x - 369) / 400) ** 2 + ((y - 200) / 320) ** 2));
          return `<circle cx="${x}" cy="${y}" r="1.1" fill="#F5F5F5" opacity="${opacity.toFixed(3)}"/>`;
        }),
      )
      .join("");
  },
};

export const console: Pictures = { "tab-bar": tabBar, "tab-highlight": tabHighlight, flow };
