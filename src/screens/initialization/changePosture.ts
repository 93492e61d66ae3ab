import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isRising } from "@/robot-controls/hand/modes";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { useStops } from "@/robot-controls/stop/stops";
import { hasReported, isSuccess, onLimp, type Reply, robotNow, useRobotStore } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { i18n, type TextKey } from "@/texts";

/** What the robot reports once it has taken a posture. */
const signs = {
  standing: ["IkStand", "SitStand", "Walk"],
  lying: ["LieDown", "NoActionLieDown"],
  sitting: ["SitDown", "StandSit"],
  damped: ["Damped"],
};
/** No posture takes the robot longer. */
const PATIENCE = 330_000;
/** A robot lies or sits by then, unless something is in its way. */
const LOWERING_MS = 10_000;

export type PostureChange = {
  send: (robot: Moves) => Promise<Reply>;
  posture: keyof typeof signs;
  done: TextKey;
  failed: TextKey;
};

const flow = createFlow();

/** Moves the robot and says how it ended, wherever the user is by then: the robot goes on when its guide is left. */
export const changePosture = (change: PostureChange) =>
  new Promise<boolean>((resolve) => flow.run(perform, change, resolve));

async function perform(step: Step, { send, posture, done, failed }: PostureChange, tell: (isDone: boolean) => void) {
  step.atEnd(() => tell(false));
  const wasConnected = robotNow().isConnected;
  const end = performance.now() + PATIENCE;
  const { robot, isStopped } = await step(takeRobot(step, { isFollowed: true }));
  let isFallen = false;
  /** Some never answer then. */
  const isCutOff = new Promise<boolean>((resolve) => {
    const fall = () => {
      isFallen = true;
      if (posture === "standing") resolve(false);
    };
    step.atEnd(onLimp(fall));
    step.atEnd(useStops.subscribe(({ done }, before) => done > before.done && fall()));
  });
  const isAnswered = send(robot).then(
    ({ data }) => isSuccess(data),
    // The answer was lost, but perhaps not the command.
    () => wasConnected && isSeenIn(posture, end - performance.now()),
  );
  const isTaken = await step(Promise.race([isCutOff, isAnswered]));
  const wasStopped = await step(isStopped());
  // One that answers late may have stood, and lie stopped by now.
  const isDone = isTaken && !(posture === "standing" && (isFallen || wasStopped));
  tell(isDone);
  if (isDone) toastApi.success(i18n.t(done), { duration: 1_000 });
  else if (!wasStopped) toastApi.error(i18n.t(failed), { duration: 1_000 });
}

/** Waits for the robot to be back and at rest. */
async function isSeenIn(posture: keyof typeof signs, timeoutMs: number) {
  await until(
    useRobotStore,
    (state) => state.robot.isManualDisconnect || (hasReported(state) && !isRising(state.robot)),
    timeoutMs,
  );
  // On its way down, it reports the same.
  if (posture === "lying" || posture === "sitting") await pause(LOWERING_MS);
  const { isConnected, robotStatus } = robotNow();
  return isConnected && signs[posture].includes(robotStatus);
}
