import { fieldsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";
import { useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";

import { type Mode, type ModeName, modes } from "./modes";

type Names = Partial<Record<string, ModeName>>;
/** Another version of the app may have stored modes that this one does not know. */
const isKnown = (entry: [string, string]): entry is [string, ModeName] => Object.hasOwn(modes, entry[1]);
const namesIn = (stored: unknown): Names =>
  Object.fromEntries(Object.entries(fieldsOf(stored, "string")).filter(isKnown));

/**
 * The mode that this app has to make each robot leave, by the id of the robot. It is stored on the tablet, since the
 * app may lose its link or be closed before the robot has left the mode.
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
/** The robot's current mode, if this app has to make it leave that mode. Any other mode belongs to another tablet. */
export function modeOf(robot: Reported, name = modeNameOf(robot.accid)): Mode | undefined {
  return name && modes[name].isIn(robot) ? modes[name] : undefined;
}

// Forgets the mode when the robot has left it.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const name = modeNameOf(robot.accid);
  if (robot.isConnected && name && modes[name].isIn(before) && !modeOf(robot)) rememberMode(robot.accid, undefined);
});
