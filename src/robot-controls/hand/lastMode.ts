import { createStoredStore } from "@/platform/createStoredStore";
import { useRobotStore } from "@/robot-link";

import { type Mode, modes } from "./modes";

const none = { accid: "", name: "" };
const useLastMode = createStoredStore("robot-mode-storage", { saved: ["accid", "name"] }, () => none);
const named = new Map<string, Mode>(Object.entries(modes));

/** The app leads a robot into a mode, and may lose its link, or be closed, before it has led it out again. */
export function rememberMode(accid: string, mode: Mode) {
  for (const [name, other] of named) if (other === mode) useLastMode.setState({ accid, name });
}
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const mode = named.get(useLastMode.getState().name);
  if (robot.isConnected && mode?.isIn(before) && !mode.isIn(robot)) useLastMode.setState(none);
});

/** The one in which the app has left the robot that it is joined to. */
export function modeLeft() {
  const { robot } = useRobotStore.getState();
  const { accid, name } = useLastMode.getState();
  const mode = robot.isConnected && accid === robot.accid ? named.get(name) : undefined;
  return mode?.isIn(robot) ? mode : undefined;
}
