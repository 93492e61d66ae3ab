import { until } from "@/core/until";
import { createStoredStore } from "@/platform/createStoredStore";
import { useRobotStore } from "@/robot-link";

import { type Mode, modes } from "./modes";

const none = { accid: "", name: "" };
const useLastMode = createStoredStore("robot-mode-storage", { saved: ["accid", "name"] }, () => none);
const named = new Map<string, Mode>(Object.entries(modes));

/** The app leads a robot into a mode, and may be closed before it has led it out again. */
export function rememberMode(accid: string, mode: Mode) {
  for (const [name, other] of named) if (other === mode) useLastMode.setState({ accid, name });
}
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const mode = named.get(useLastMode.getState().name);
  if (robot.isConnected && mode?.isIn(before) && !mode.isIn(robot)) useLastMode.setState(none);
});

/** Since before the app was started; nothing when that robot was led out. */
export async function modeFromBefore() {
  await until(useLastMode, ({ _hasHydrated }) => _hasHydrated);
  const { accid, name } = useLastMode.getState();
  const mode = named.get(name);
  return mode && { accid, entries: [{ mode, hasArrived: true, sentAt: 0 }] };
}
