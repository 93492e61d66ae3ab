import { fieldsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";
import { useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";

import { type Mode, type ModeName, modes } from "./modes";

type Names = Partial<Record<string, ModeName>>;
/** Other versions of the app may know others. */
const isKnown = (entry: [string, string]): entry is [string, ModeName] => Object.hasOwn(modes, entry[1]);
const namesIn = (stored: unknown): Names =>
  Object.fromEntries(Object.entries(fieldsOf(stored, "string")).filter(isKnown));

/**
 * In which mode each robot is since the app has led it there, or is about to be. The app may lose its link, or be closed,
 * before it has led the robot out again.
 */
const useEnteredModes = createStoredStore(
  "robot-mode-storage",
  { saved: ["names"], load: ({ names }) => ({ names: namesIn(names) }) },
  () => ({ names: {} as Names }),
);

export const rememberMode = (accid: string, name?: ModeName) =>
  useEnteredModes.setState(({ names }) => ({ names: { ...names, [accid]: name } }));
/** A robot's id may be a word that every JavaScript object knows, such as "constructor". */
export function modeNameOf(accid: string) {
  const { names } = useEnteredModes.getState();
  return Object.hasOwn(names, accid) ? names[accid] : undefined;
}
/** The mode that a robot is in, if the app has led it there: another tablet may be teaching it by now. */
export function modeOf(robot: Reported, name = modeNameOf(robot.accid)): Mode | undefined {
  return name && modes[name].isIn(robot) ? modes[name] : undefined;
}

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const name = modeNameOf(robot.accid);
  if (robot.isConnected && name && modes[name].isIn(before) && !modeOf(robot)) rememberMode(robot.accid, undefined);
});
