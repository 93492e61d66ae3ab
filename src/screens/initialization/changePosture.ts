import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isStandingUp } from "@/robot-controls/hand/modes";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { canTurnOnStatus } from "@/robot-controls/posture/canTurnOnStatus";
import { useStops } from "@/robot-controls/stop/stops";
import { hasReported, isSuccess, type Reply, robotNow, useRobotStore } from "@/robot-link";
import { isInstalling } from "@/robot-link/firmware/followUpgrade";
import type { Moves } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";
import { i18n, type TextKey } from "@/texts";

/** The states that a robot reports in each posture. */
const statesIn = {
  standing: ["IkStand", "SitStand", "Walk"],
  lying: ["LieDown", "NoActionLieDown"],
  sitting: ["SitDown", "StandSit"],
  damped: ["Damped"],
};
/** In milliseconds. No change of posture takes longer. */
const TIMEOUT_MS = 330_000;
/** In milliseconds. By then, the robot lies or sits, unless something is in its way. */
const LOWERING_MS = 10_000;

export type PostureChange = {
  send: (robot: Moves) => Promise<Reply>;
  posture: keyof typeof statesIn;
  done: TextKey;
  failed: TextKey;
};

/** Calls the listener when a robot that stood, or was standing up, is stopped, or reports that it lies or sits. */
export function onRobotDown(listener: () => void) {
  const isUp = ({ robotStatus }: Reported) => robotStatus !== "" && !canTurnOnStatus.includes(robotStatus);
  const ends = [
    useRobotStore.subscribe(({ robot }, { robot: before }) => isUp(before) && !isUp(robot) && listener()),
    useStops.subscribe(({ done }, before) => done > before.done && listener()),
  ];
  return () => ends.forEach((end) => end());
}

const flow = createFlow();

/** Changes the robot's posture. If the user leaves the guide, the robot continues, and the result is still shown. */
export const changePosture = (change: PostureChange) =>
  new Promise<boolean>((resolve) => flow.run(perform, change, resolve));

async function perform(step: Step, { send, posture, done, failed }: PostureChange, tell: (isDone: boolean) => void) {
  step.atEnd(() => tell(false));
  const before = useRobotStore.getState();
  // Another tablet may have made the robot stand up. The command would move it again, while a person may be holding it.
  if (posture === "standing" && hasReported(before) && statesIn.standing.includes(before.robot.robotStatus)) {
    tell(true);
    return void toastApi.success(i18n.t(done), { duration: 1_000 });
  }
  const wasConnected = robotNow().isConnected;
  const end = performance.now() + TIMEOUT_MS;
  const { robot, isStopped } = await step(takeRobot(step, { outlivesHold: true }));
  // From now on, the installation covers the guide.
  if (posture === "standing" && (await step(isInstalling()))) return;
  /** Some robots never answer if they are stopped while they stand up. */
  const interruption = new Promise<boolean>((resolve) => {
    if (posture === "standing") step.atEnd(onRobotDown(() => resolve(false)));
  });
  const isAnswered = send(robot).then(
    ({ data }) => isSuccess(data),
    // If the answer was lost, the robot may still have received the command. Its reports then show the result.
    () => wasConnected && isSeenIn(posture, end - performance.now()),
  );
  const isTaken = await step(Promise.race([interruption, isAnswered]));
  const wasStopped = await step(isStopped());
  const isDone = isTaken && !(posture === "standing" && wasStopped);
  tell(isDone);
  if (isDone) toastApi.success(i18n.t(done), { duration: 1_000 });
  else if (!wasStopped) toastApi.error(i18n.t(failed), { duration: 1_000 });
}

/**
 * Waits until the robot reports its state again, and is not getting up any more. Resolves to whether it has the
 * posture.
 */
async function isSeenIn(posture: keyof typeof statesIn, timeoutMs: number) {
  await until(
    useRobotStore,
    (state) => state.robot.isManualDisconnect || (hasReported(state) && !isStandingUp(state.robot)),
    timeoutMs,
  );
  // The robot already reports this state on its way down.
  if (posture === "lying" || posture === "sitting") await pause(LOWERING_MS);
  const { isConnected, robotStatus } = robotNow();
  return isConnected && statesIn[posture].includes(robotStatus);
}
