import { refusal } from "./refusal";

/**
 * An id as one segment of a path, whatever signs it holds. An empty one, or one that leads back, would name all that the
 * path holds up to there: it is refused before anything is called.
 */
export function pathSegment(id: string) {
  if (["", ".", ".."].includes(id)) throw refusal("an id that names nothing");
  return encodeURIComponent(id);
}
