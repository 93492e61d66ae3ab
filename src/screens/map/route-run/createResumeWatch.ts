import type { Pose } from "../tasks/robotTask";
import type { RouteRunStore } from "./routeRunStore";

/** In metres. The reported position of a standing robot varies a little. */
const STRIDE = 0.3;

/**
 * Notices if another tablet resumes a paused tour, so that the user can pause it again. Call the returned function with
 * each position of the robot.
 */
export function createResumeWatch(run: RouteRunStore) {
  /** The tour was paused before its screen was opened, and may have been resumed since. */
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
    // A paused robot may also be driven around an obstacle. It then moves, but does not pass a guide point.
    const hasPassed = JSON.stringify(passed) !== JSON.stringify(rest.passed);
    if (hasLeft && (isUnsure || hasPassed)) run.enter("running");
  };
}
