import { pause, type Step } from "@/core/flow";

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

/** In characters: some twenty lines. */
const LONGEST = 1_500;

/** A long text in pieces that follow each other line by line, to be drawn as they are scrolled to. */
export function* piecesOf(text: string) {
  let start = 0;
  while (text.length - start > LONGEST) {
    const { end, next } = cutAfter(text, start);
    yield text.slice(start, end);
    start = next;
  }
  if (text) yield text.slice(start);
}

/** At the end of a line, else of a word, else anywhere but within a letter. */
function cutAfter(text: string, start: number) {
  const limit = start + LONGEST;
  // A search in the whole text would go back to its start each time.
  const piece = text.slice(start, limit + 1);
  for (const gap of ["\n", " "]) {
    let length = piece.lastIndexOf(gap);
    // An empty line stays with what follows.
    while (gap === "\n" && piece[length - 1] === gap) length--;
    if (length > 0) return { end: start + length, next: start + length + 1 };
  }
  const end = /[\uD800-\uDBFF]/.test(text[limit - 1]!) ? limit - 1 : limit;
  return { end, next: end };
}
