import { fieldsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";
import { useRobotStore } from "@/robot-link";

import { type Mode, modes } from "./modes";

/**
 * The app leads a robot into a mode, and may lose its link, or be closed, before it has led it out again. By the robot's
 * accid, the name of its mode.
 */
const useModesLeft = createStoredStore(
  "robot-mode-storage",
  { saved: ["names"], load: ({ names }) => ({ names: fieldsOf(names, "string") as Record<string, string> }) },
  () => ({ names: {} as Record<string, string> }),
);
const named = new Map<string, Mode>(Object.entries(modes));

export function rememberMode(accid: string, mode: Mode) {
  const [name] = [...named].find(([, other]) => other === mode) ?? [];
  if (name) useModesLeft.setState(({ names }) => ({ names: { ...names, [accid]: name } }));
}
export function forgetMode(accid: string) {
  const { [accid]: _left, ...names } = useModesLeft.getState().names;
  useModesLeft.setState({ names });
}
export const modeOf = (accid: string) => named.get(useModesLeft.getState().names[accid] ?? "");

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const mode = modeOf(robot.accid);
  if (robot.isConnected && mode?.isIn(before) && !mode.isIn(robot)) forgetMode(robot.accid);
});

/** The one in which the app has left the robot that it is joined to. */
export function modeLeft() {
  const { robot } = useRobotStore.getState();
  const mode = robot.isConnected ? modeOf(robot.accid) : undefined;
  return mode?.isIn(robot) ? mode : undefined;
}
