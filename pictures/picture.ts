import type { View } from "./figure/camera";
import { drawScene, type Item } from "./figure/scene";
import { fadeEdges } from "./paint";

export type Line = "zefra" | "pemko";

/** The size of a picture in design pixels, and its content as SVG. */
export type Picture = {
  width: number;
  height: number;
  /** Pixels per design pixel, 2 by default. */
  density?: number;
  draw?: () => string;
  /**
   * The light of the picture. It becomes a separate file, `name-light`, which `LitImage` shows behind the picture. This
   * file is lossless, because soft light would otherwise show steps.
   */
  light?: () => string;
};

/** Pictures by their file names, without the ending. */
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

/** A picture of figures and props on a transparent background, with the view's `look` in its middle. */
export const sceneOf = scene(14);
/** Like `sceneOf`, for a detail that is larger than the picture, and fades out towards the edges. */
export const closeUp = scene(40);

/** One picture for each product line: `name-zefra` and `name-pemko`. */
export const forEachLine = (name: string, picture: (line: Line) => Picture): Pictures => ({
  [`${name}-zefra`]: picture("zefra"),
  [`${name}-pemko`]: picture("pemko"),
});
