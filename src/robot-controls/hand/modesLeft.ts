import { fieldsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";
import { useRobotStore } from "@/robot-link";

import { type ModeName, modes } from "./modes";

type Names = Partial<Record<string, ModeName>>;

/**
 * In which mode each robot is since the app has led it there, or is about to be. The app may lose its link, or be closed,
 * before it has led the robot out again.
 */
const useModesLeft = createStoredStore(
  "robot-mode-storage",
  { saved: ["names"], load: ({ names }) => ({ names: fieldsOf(names, "string") as Names }) },
  () => ({ names: {} as Names }),
);

export const rememberMode = (accid: string, name?: ModeName) =>
  useModesLeft.setState(({ names }) => ({ names: { ...names, [accid]: name } }));
export const modeNameOf = (accid: string) => useModesLeft.getState().names[accid];
export function modeOf(accid: string) {
  const name = modeNameOf(accid);
  return name && modes[name];
}

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const mode = modeOf(robot.accid);
  if (robot.isConnected && mode?.isIn(before) && !mode.isIn(robot)) rememberMode(robot.accid, undefined);
});
