import { isActionEnd } from "@/robot-link/robotApi";
import type { RobotMessage } from "@/robot-link/robotMessage";

import type { WsClient } from "../fleet/createWsClient";
import type { SwarmTask } from "../tasks/useSwarmTaskStore";

/** The command that starts a work; it is answered at the work's end. */
export type Order = {
  give(robot: Pick<WsClient["api"], "requestFleetDance" | "requestActionSync">): Promise<RobotMessage>;
  /** Whether a message tells of such an end, under whatever guid. */
  isEnd(message: RobotMessage): boolean;
};

export type Work = Pick<SwarmTask, "workMapping"> & Partial<SwarmTask>;

/** Or why there is none. */
export function orderOf(work?: Work): Order | "failed" | "notSynced" {
  const { workSource, workMapping, workActionNames = [], workMusicNames = [], devices = [] } = work ?? {};
  if (workSource === "choreography") {
    const actions = { name: workActionNames.join(","), music: workMusicNames.join(",") };
    // A robot that has taken another one's place has none of it yet.
    const isOnAll = devices.every((accid) => work?.syncedDevices?.includes(accid) ?? true);
    return actions.name && isOnAll
      ? { give: (robot) => robot.requestActionSync(actions), isEnd: isActionEnd }
      : "notSynced";
  }
  if (!workMapping) return "failed";
  return {
    give: (robot) => robot.requestFleetDance(workMapping),
    isEnd: ({ title, data }) => title === "response_dance" && data?.result != null,
  };
}
