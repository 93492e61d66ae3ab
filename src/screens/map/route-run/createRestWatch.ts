import type { Pose } from "../tasks/robotTask";
import { type RouteRunStore, goingOn } from "./routeRunStore";

/** Metres. A robot that stands still is not sure of its place to the millimetre. */
const STRIDE = 0.3;

/** Somebody else may have let a waiting robot go on while nobody followed it here: once it walks, it can be paused again. */
export function createRestWatch(run: RouteRunStore) {
  let isUnsure = false;
  let place: Pose | undefined;
  return {
    begin() {
      isUnsure = run.now().stage === "paused";
      place = undefined;
    },
    heed(position: Pose) {
      isUnsure &&= run.now().stage === "paused";
      if (!isUnsure) return;
      place ??= position;
      if (Math.hypot(position.x - place.x, position.y - place.y) > STRIDE)
        run.set({ ...goingOn, status: "inProgress" });
    },
  };
}
