import type { Pose } from "../tasks/robotTask";
import { walkingState, type RouteRunStore } from "./routeRunStore";

/** Metres. A robot that stands still is not sure of its place to the millimetre. */
const STRIDE = 0.3;

/**
 * Somebody else may let a waiting robot go on: once that is seen, it can be paused again. Gives back what is told where
 * the robot stands.
 */
export function createResumeWatch(run: RouteRunStore) {
  /** Nobody has followed it for a while. */
  let isUnsure = run.now().stage === "paused";
  let rest: { place: Pose; passed: unknown } | undefined;
  return (place: Pose) => {
    const { stage, passed } = run.now();
    if (stage !== "paused") {
      isUnsure = false;
      rest = undefined;
      return;
    }
    rest ??= { place, passed };
    const hasLeft = Math.hypot(place.x - rest.place.x, place.y - rest.place.y) > STRIDE;
    // One that is driven round an obstacle leaves its place, too, but no guide point behind it.
    const hasPassed = JSON.stringify(passed) !== JSON.stringify(rest.passed);
    if (hasLeft && (isUnsure || hasPassed)) run.set({ ...walkingState, status: "inProgress" });
  };
}
