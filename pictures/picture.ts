import type { View } from "./figure/camera";
import { drawScene, type Item } from "./figure/scene";
import { fadeEdges } from "./paint";

export type Line = "zefra" | "pemko";

/** Its size in design pixels, and its content as SVG. */
export type Picture = {
  width: number;
  height: number;
  /** Pixels for a design pixel: 2 unless the picture is large and soft. */
  density?: number;
  draw?: () => string;
  /**
   * What of it is only light: a file of its own, `name-light`, for `LitImage` to lay under the rest. It is saved
   * without loss, or soft light would show steps.
   */
  light?: () => string;
};

/** Its file name without the ending, and the picture. */
export type Pictures = Record<string, Picture>;

const scene =
  (band: number) =>
  (width: number, height: number, view: View, ...items: (Item | Item[])[]): Picture => ({
    width,
    height,
    draw: () => {
      const centred = { ...view, x: width / 2 + (view.x ?? 0), y: height / 2 + (view.y ?? 0) };
      return fadeEdges(width, height, band, drawScene(centred, ...items));
    },
  });

/** A picture of figures and props on a clear ground; the view's `look` lies in its middle. */
export const sceneOf = scene(14);
/** The same for a detail, which reaches beyond the picture and fades out towards its edges. */
export const closeUp = scene(40);

/** One picture for each product line: `name-zefra` and `name-pemko`. */
export const forEachLine = (name: string, picture: (line: Line) => Picture): Pictures => ({
  [`${name}-zefra`]: picture("zefra"),
  [`${name}-pemko`]: picture("pemko"),
});
