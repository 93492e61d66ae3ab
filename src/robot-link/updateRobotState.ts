import { useRobotTypeStore } from "@/core/robotTypes";

import { FIELDS, readBatch } from "./readBatch";
import { useRobotStore } from "./useRobotStore";

/** These may also become unknown again; the others keep their last value then. */
const CAN_BE_EMPTY: readonly string[] = ["lightStatus", "internetOnline"];

/** Takes a batch of reports into the store. If another robot sent it, gives back that robot's id instead. */
export function updateRobotState(texts: string[]) {
  const state = useRobotStore.getState();
  const { robot } = state;
  const { accid, ...reported } = readBatch(texts);
  if (accid && robot.accid && accid !== robot.accid) return accid;
  if (accid && !robot.accid) {
    state.setAccid(accid);
    useRobotTypeStore.getState().setSelectedRobotType(accid.slice(0, 9));
  }
  for (const field of FIELDS) {
    const value = reported[field];
    if (value === undefined || value === robot[field] || (!value && !CAN_BE_EMPTY.includes(field))) continue;
    const setter = `set${field.charAt(0).toUpperCase()}${field.slice(1)}` as `set${Capitalize<typeof field>}`;
    state[setter](value);
  }
}

/** The robot is gone; who it was stays known, so that nobody else takes its place unnoticed. */
export function writeLinkClosed() {
  const state = useRobotStore.getState();
  state.setIsConnected(false);
  state.setBattery("");
  state.resetJoystickState();
  state.setControllerSequenceState("");
  state.setCurrentState("");
}
