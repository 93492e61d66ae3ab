import { refuseCall } from "./refuseCall";

/**
 * Encodes an id as one segment of a path. Refuses an empty id, "." and "..", since the path would then address more
 * than one item.
 */
export function pathSegment(id: string) {
  if (["", ".", ".."].includes(id)) throw refuseCall("an id that names nothing");
  return encodeURIComponent(id);
}
