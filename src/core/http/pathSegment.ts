import { refusal } from "./refusal";

/** A name as one segment of a path. One that would lead somewhere else is refused before anything is called. */
export function pathSegment(name: string) {
  const segment = name.trim();
  if (["", ".", ".."].includes(segment) || /[/\\\p{Cc}]/u.test(segment)) throw refusal("a name that is no name");
  return encodeURIComponent(segment);
}
