import type { RobotMessage } from "@/robot-link/robotMessage";

import type { WsClient } from "../fleet/createWsClient";
import type { SwarmTask } from "../tasks/useSwarmTaskStore";

/** Sends the command that starts a work. Robots answer it when the work has ended. */
export type StartCommand = (
  robot: Pick<WsClient["api"], "requestFleetDance" | "requestActionSync">,
) => Promise<RobotMessage>;

/** A task, or only the name under which the robots know a dance: `SwarmTempScreen` has no tasks. */
export type WorkToStart = Pick<SwarmTask, "workMapping"> & Partial<SwarmTask>;

/** Returns the command for a work, or the phase of a run that cannot start. */
export function startCommandOf(work?: WorkToStart): StartCommand | "failed" | "notSynced" {
  const { workSource, workMapping, workActionNames = [], workMusicNames = [], devices = [] } = work ?? {};
  if (workSource === "choreography") {
    const actions = { name: workActionNames.join(","), music: workMusicNames.join(",") };
    // A robot that was added to the task later does not have the files yet.
    const isOnAll = devices.every((accid) => work?.syncedDevices?.includes(accid) ?? true);
    return actions.name && isOnAll ? (robot) => robot.requestActionSync(actions) : "notSynced";
  }
  return workMapping ? (robot) => robot.requestFleetDance(workMapping) : "failed";
}
