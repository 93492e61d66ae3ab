import { pathSegment } from "@/core/http/pathSegment";
import { refusal } from "@/core/http/refusal";

/**
 * A file name as one segment of a path on the robot. Names with a slash are refused: the robot's file server treats
 * even an encoded slash as a folder.
 */
export function fileSegment(name: string) {
  if (/[/\\\p{Cc}]/u.test(name.trim())) throw refusal("an unsafe file name");
  return pathSegment(name.trim());
}
