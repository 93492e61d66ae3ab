import { modeNameOf, rememberMode } from "@/robot-controls/hand/enteredModes";
import { isAccepted, isLimp } from "@/robot-link";

import type { WsClient } from "./createWsClient";

/** Resolves with whether the robot has agreed. */
export async function enterDanceMode(client: WsClient | undefined) {
  if (!client?.isConnected()) return false;
  // Remembered before the answer, since the robot may enter the mode even if the answer is lost.
  rememberMode(client.accid, "dance");
  return isAccepted(client.api.requestEnterDanceMode());
}

/** Whether the robot is limp. People may then be working on it, and a command could make it stand up. */
export const isLimpNow = ({ reported }: WsClient) => isLimp({ robotStatus: reported.status ?? "" });

/** Whether a person is teaching the robot by hand, and may be holding its arms. */
export const isTaughtNow = ({ reported }: WsClient) => reported.status === "Teaching";

/**
 * Makes the robot leave dance mode, without waiting for the answer. If the robot is out of reach, it gets the command
 * later: when it is connected again, and before the app disconnects from it. Nothing is sent to a robot that is limp,
 * is being taught, or performs, perhaps for another tablet. After a performance, the robot's `Performer` ends the mode.
 */
export function leaveDanceMode(client: WsClient) {
  if (!client.isConnected() || client.reported.isRunning || isLimpNow(client) || isTaughtNow(client)) return;
  rememberMode(client.accid, undefined);
  client.api.leaveDanceMode();
}

export const leaveDanceModeIfEntered = (client: WsClient) => {
  if (modeNameOf(client.accid) === "dance") leaveDanceMode(client);
};
