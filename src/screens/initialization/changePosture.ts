import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { watchStops } from "@/robot-controls/stop/stopRobot";
import { needStop } from "@/robot-controls/stop/stopsInSight";
import { type Reply, useRobotStore } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

/** What the robot reports once it has taken a posture. */
const signs = {
  standing: ["IkStand", "SitStand", "Walk"],
  lying: ["LieDown", "NoActionLieDown"],
  sitting: ["SitDown", "StandSit"],
  damped: ["Damped"],
};
const STILL_RISING = ["StandUp", "FromBoxStandUp"];
/** No posture takes the robot longer. */
const PATIENCE = 330_000;

export type PostureChange = {
  send: () => Promise<Reply>;
  posture: keyof typeof signs;
  done: TextKey;
  failed: TextKey;
};

/** Moves the robot and says how it ended, wherever the user is by then: the robot goes on when its guide is left. */
export async function changePosture({ send, posture, done, failed }: PostureChange) {
  const wasConnected = useRobotStore.getState().robot.isConnected;
  const end = Date.now() + PATIENCE;
  const hasStopped = watchStops();
  const endNeed = needStop();
  const isDone = await send().then(
    ({ data }) => data?.result === "success",
    // The answer was lost, but perhaps not the command.
    () => wasConnected && isSeenIn(posture, end - Date.now()),
  );
  endNeed();
  if (isDone) toastApi.success(i18n.t(done), { duration: 1_000 });
  else if (!(await hasStopped())) toastApi.error(i18n.t(failed), { duration: 1_000 });
  return isDone;
}

/** Waits for the robot to be back and at rest. */
async function isSeenIn(posture: keyof typeof signs, timeoutMs: number) {
  await until(
    useRobotStore,
    // With the link the battery is forgotten: once it is known, the robot has reported anew.
    ({ robot: { isConnected, battery, robotStatus, isManualDisconnect } }) =>
      isManualDisconnect || (isConnected && battery !== "" && !STILL_RISING.includes(robotStatus)),
    timeoutMs,
  );
  const { isConnected, robotStatus } = useRobotStore.getState().robot;
  return isConnected && signs[posture].includes(robotStatus);
}
