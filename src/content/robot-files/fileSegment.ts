import { pathSegment } from "@/core/http/pathSegment";
import { refuseCall } from "@/core/http/refuseCall";

/**
 * A file name as one segment of a path on the robot. Names with a slash are refused: the robot's file server treats
 * even an encoded slash as a folder.
 */
export function fileSegment(name: string) {
  if (/[/\\\p{Cc}]/u.test(name.trim())) throw refuseCall("an unsafe file name");
  return pathSegment(name.trim());
}
