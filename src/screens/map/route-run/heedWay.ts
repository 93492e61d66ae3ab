import { NAVIGATING } from "../loadMap";
import { progressOf } from "./progress";
import { atStart, goingOn, isOnItsWay, type RouteRunStore } from "./routeRunStore";

/** So many of the robot's accounts may lag behind a stop. */
const ECHOES = 3;
/** For so many accounts, one a second, a robot may stand and talk at a guide point: then somebody else has stopped it. */
const STAY = 180;

type Account = Partial<Record<"process_status" | "loaded_task_name" | "passed", unknown>>;

/**
 * Whether the robot is on its way, by its own account: one rule for the tour's screen and for all others. `isUnseen`:
 * nobody has followed it until now.
 */
export function heedWay(run: RouteRunStore, id: string, account: Account, isUnseen = false) {
  const { process_status: at, loaded_task_name: route, passed } = account;
  const { stage, status, goals, mayWalk, isDropped, hasSetOff, echoes, stands } = run.now();
  const isWalking = at === NAVIGATING;
  const isBehindIt = progressOf(passed, goals).isFinished;
  run.set({ passed });

  if (isOnItsWay(stage)) {
    // It may only stand at a guide point; at its last one, it may still speak, or walk home.
    const mayGoOn = route === id && !isBehindIt && !isDropped && (stands < STAY || stage === "paused");
    // It may set off long before it answers.
    if (isWalking && status === "waitingStart") run.set({ status: "inProgress" });
    if (isWalking || mayGoOn)
      return run.set({ hasSetOff: true, mayWalk: true, echoes: 0, stands: isWalking ? 0 : stands + 1 });
    // What the last tour has left behind ends no other.
    if (!hasSetOff && stands < STAY) return run.set({ stands: stands + 1 });
    const isFinished = hasSetOff && isBehindIt && !isDropped;
    return run.set({ ...atStart, status: isFinished ? status : atStart.status, mayWalk: false, isFinished });
  }
  const isLagging = mayWalk && !isUnseen && echoes < ECHOES;
  // Another tablet may have sent it off, or it has not heeded its stop.
  if (isWalking && !isLagging) run.set({ ...goingOn, status: "inProgress" });
  else run.set({ mayWalk: isWalking, echoes: isWalking ? echoes + 1 : 0 });
}
