import { pause, type Step } from "@/core/flow";

import { piecesOf } from "./piecesOf";

/** After so long, fingers come first. */
const SLICE_MS = 8;

export type Preview = {
  pieces: string[];
  /** Of its letters; blanks and line breaks are none. */
  count: number;
};

/** Gets a text ready to be drawn. A long one takes a while, in which the app must still be able to stop the robot. */
export async function previewOf(text: string, step: Step): Promise<Preview> {
  const pieces: string[] = [];
  let count = 0;
  // Reading the reply has taken its time already.
  let since = -Infinity;
  for (const piece of piecesOf(text)) {
    if (performance.now() - since > SLICE_MS) {
      await step(pause(0));
      since = performance.now();
    }
    pieces.push(piece);
    count += piece.replace(/\s+/g, "").length;
  }
  return { pieces, count };
}
