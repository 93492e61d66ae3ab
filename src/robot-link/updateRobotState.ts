import { useRobotTypeStore } from "@/core/robotTypes";

import { readBatch } from "./readBatch";
import { useRobotStore } from "./useRobotStore";

/** These may also become unknown again; the others keep their last value then. */
const CAN_BE_EMPTY: readonly string[] = ["lightStatus", "internetOnline"];

/** Takes a batch of reports into the store. If another robot sent it, gives back that robot's id instead. */
export function updateRobotState(texts: string[]) {
  const state = useRobotStore.getState();
  const { robot } = state;
  const { accid, ...reported } = readBatch(texts);
  if (accid && robot.accid && accid !== robot.accid) return accid;
  if (accid && !robot.accid) useRobotTypeStore.getState().setSelectedRobotType(accid.slice(0, 9));
  const news = Object.entries({ ...reported, ...(accid && { accid }) }).filter(
    ([field, value]) => value !== robot[field as keyof typeof reported] && (value || CAN_BE_EMPTY.includes(field)),
  );
  if (news.length > 0) state.report(Object.fromEntries(news));
}

/** The robot is gone; who it was stays known, so that nobody else takes its place unnoticed. */
export function writeLinkClosed() {
  const state = useRobotStore.getState();
  state.setIsConnected(false);
  state.report({ battery: "", controllerSequenceState: "", currentState: "" });
  state.resetJoystickState();
}
