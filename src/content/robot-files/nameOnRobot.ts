import { hashString } from "@/core/hashString";

import { ownerNow } from "../ownerNow";

/** The ending that stands for the user. It is short, so that nobody can find out the user's phone number from it. */
const endingOfUser = () => `_${(hashString(ownerNow().userId) % 36 ** 4).toString(36)}`;

/**
 * The name under which the robot keeps a motion of the user's. A robot keeps the motions of all its users in the same
 * folder. Without the ending, a motion would replace another user's motion of the same name, and that user's smart
 * tasks would move the robot in a way that nobody expects.
 */
export const nameOnRobot = (work: string) => work.trim() + endingOfUser();

/** Actions as the robot knows them. `own` are the user's imitations. All other actions are on every robot. */
export const actionsOnRobot = (actions: string[], own: { name: string }[]) =>
  actions.map((action) => (own.some(({ name }) => name === action.trim()) ? nameOnRobot(action) : action));

/** The names of the user's own works among these actions of the robot. */
export function worksAmong(actions: string[]) {
  const ending = endingOfUser();
  return actions.flatMap((action) => (action.endsWith(ending) ? [action.slice(0, -ending.length)] : []));
}
