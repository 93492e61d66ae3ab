import type { Step } from "@/core/flow";
import { createTouchBreaks, untilSliderReleased } from "@/core/sliding";

export type PreparedText = {
  pieces: string[];
  /** The number of characters without white space. */
  count: number;
};

/** Prepares a text for rendering. A long text takes a while, and the user must be able to stop the robot meanwhile. */
export async function prepareText(text: string, step: Step): Promise<PreparedText> {
  const pieces: string[] = [];
  let count = 0;
  await step(untilSliderReleased());
  const takeBreak = createTouchBreaks();
  for (const piece of splitIntoPieces(text)) {
    pieces.push(piece);
    count += piece.replace(/\s+/g, "").length;
    await step(takeBreak());
  }
  return { pieces, count };
}

/** In characters: about twenty lines. */
const MAX_LENGTH = 1_500;

/** Splits a long text into pieces, mostly between lines, so that they can be rendered as they are scrolled to. */
export function* splitIntoPieces(text: string) {
  let start = 0;
  while (text.length - start > MAX_LENGTH) {
    const { end, next } = cutAfter(text, start);
    yield text.slice(start, end);
    start = next;
  }
  if (text) yield text.slice(start);
}

/** Cuts at the end of a line, or else at the end of a word, or else anywhere except within a character. */
function cutAfter(text: string, start: number) {
  const limit = start + MAX_LENGTH;
  // `lastIndexOf` on the whole text would search back to the start of the text each time.
  const piece = text.slice(start, limit + 1);
  for (const gap of ["\n", " "]) {
    let length = piece.lastIndexOf(gap);
    // An empty line goes to the next piece, since browsers do not show it at the end of a text.
    while (gap === "\n" && piece[length - 1] === gap) length--;
    if (length > 0) return { end: start + length, next: start + length + 1 };
  }
  const end = /[\uD800-\uDBFF]/.test(text[limit - 1]!) ? limit - 1 : limit;
  return { end, next: end };
}
