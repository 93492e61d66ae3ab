import { missionNow } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";

import { NAVIGATING } from "../loadMap";
import { progressOf } from "./progress";
import { atRest, ECHOES, goingOn, isOnItsWay, type RouteRunState, type RouteRunStore, toWalk } from "./routeRunStore";

/** For so many accounts, one a second, a robot may stand and talk at a guide point: then somebody else has stopped it. */
const STAY = 180;

type Account = Partial<Record<"process_status" | "loaded_task_name" | "passed", unknown>>;

/** Whether the robot is on its way, by its own account: one rule for the tour's screen and for all others. */
export function heedWay(run: RouteRunStore, id: string, account: Account) {
  run.set(wayAfter(run.now(), id, account));
  const { passed } = account;
  const { hasSetOff, goals, old } = run.now();
  const told = JSON.stringify(passed);
  // Robots tell of the last tour until they have passed something anew.
  const isOld = isOnItsWay(run.now()) ? !hasSetOff || told === old : !progressOf(passed, goals).isFinished;
  run.set({ isUnknown: false, ...(isOld ? { passed: [], old: told } : { passed, old: "" }) });
}

function wayAfter(before: RouteRunState, id: string, account: Account): Partial<RouteRunState> {
  const { stage, status, goals, isUnknown, hasSetOff, echoes, stands, waits, old } = before;
  const isGivenUp = !!missionNow("route")?.givenUp;
  const isWalking = account.process_status === NAVIGATING;
  if (!isOnItsWay(before)) {
    if (!isWalking) return { echoes: hasSetOff || !mayBegin(toWalk) ? 0 : echoes };
    if (!isUnknown && echoes > 1) return { echoes: echoes - 1, hasSetOff: true };
    // Another tablet may have sent the robot off, or it has not heeded its stop.
    return { ...goingOn, status: "inProgress", old: echoes > 0 ? "" : old };
  }
  if (isWalking) {
    // It may set off long before it answers.
    const hasBegun = status === "waitingStart";
    const told = { hasSetOff: true, echoes: ECHOES, stands: 0, waits: waits + Number(stage === "paused") };
    return { status: hasBegun ? "inProgress" : status, ...told };
  }
  const isBehindIt = progressOf(account.passed, goals).isFinished;
  // It may only stand at a guide point; at its last one, it may still speak, or walk home.
  const mayGoOn = account.loaded_task_name === id && !isBehindIt && !isGivenUp;
  // Some robots that wait tell that they stand; one that has told otherwise, waits no more.
  const mayWait = mayGoOn && stage === "paused" && waits <= ECHOES;
  // What the last tour has left behind ends no other.
  const isDue = !hasSetOff && (!isGivenUp || mayBegin(toWalk));
  if (mayWait || ((mayGoOn || isDue) && stands < STAY)) return { stands: stands + 1 };
  const isFinished = hasSetOff && isBehindIt && !isGivenUp;
  return { ...atRest, isFinished };
}
