import { pathSegment } from "@/core/http/pathSegment";
import { refusal } from "@/core/http/refusal";

/** A file's name as one segment of a path on the robot, whose file server opens a folder at each slash, also an encoded one. */
export function fileSegment(name: string) {
  if (/[/\\\p{Cc}]/u.test(name.trim())) throw refusal("a name that is no name");
  return pathSegment(name.trim());
}
