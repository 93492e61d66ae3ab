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
 * The robots that this app has put into teaching mode, by their id. The app asks the user before it ends any other
 * teaching, since a person may be holding the robot's arms. This is stored on the tablet, since the app may be closed
 * before the robot has left the mode.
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
/** The mode that the robot has to leave before it can be driven. A teaching that this app has not started is left out. */
export function modeOf(robot: Reported): Mode | undefined {
  if (modes.teaching.isIn(robot)) return modeNameOf(robot.accid) === "teaching" ? modes.teaching : undefined;
  return modes.choreography.isIn(robot) ? modes.choreography : undefined;
}

// Forgets the mode when the robot has left it.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const name = modeNameOf(robot.accid);
  if (robot.isConnected && name && modes[name].isIn(before) && !modes[name].isIn(robot))
    rememberMode(robot.accid, undefined);
});
