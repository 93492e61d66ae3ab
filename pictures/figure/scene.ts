import { createCamera, type Camera, type View } from "./camera";
import { toSvg, type Drawn } from "./shapes";

/** Something that can stand in a scene: a figure or a prop. */
export type Item = (camera: Camera) => Drawn[];

/** What the camera sees of the items, as SVG; the deeper parts are drawn first. */
export function drawScene(view: View, ...items: (Item | Item[])[]) {
  const camera = createCamera(view);
  const parts = items.flat().flatMap((item) => item(camera));
  return toSvg(parts.sort((a, b) => a.depth - b.depth).flatMap(({ shapes }) => shapes));
}
