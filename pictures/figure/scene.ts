import { createCamera, type Camera, type View } from "./camera";
import { toSvg, type Drawn } from "./shapes";

/** Something that can be in a scene: a figure or a prop. */
export type Item = (camera: Camera) => Drawn[];

/** Draws the items as SVG, as the camera sees them. The parts that are furthest away are drawn first. */
export function drawScene(view: View, ...items: (Item | Item[])[]) {
  const camera = createCamera(view);
  const parts = items.flat().flatMap((item) => item(camera));
  return toSvg(parts.sort((a, b) => a.depth - b.depth).flatMap(({ shapes }) => shapes));
}
