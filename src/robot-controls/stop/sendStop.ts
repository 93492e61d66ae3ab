import { createFlow, pause } from "@/core/flow";
import { until } from "@/core/until";
import { isUnidentified, onLimp, type Reply, robotApi, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import type { OpenRobotApi } from "@/robot-link/robotApi";
import { withSeparateLink } from "@/robot-link/withSeparateLink";

import { cancelRoute, cancelTask } from "../run/cancelTask";

/** In milliseconds: how long a new link may take to bring an answer before the app tries the next one. */
const NEW_LINK_MS = 500;
/** In milliseconds: how soon the app tries the next link after one has failed. */
const FAILED_MS = 100;
/** In milliseconds since the beginning of the stop. Without an answer by then, the stop has failed. */
const GIVE_UP_MS = 10_000;
/** In milliseconds: how long the app waits until the robot on a new link tells who it is. */
const NAME_MS = 200;
/** In milliseconds. If the robot sends nothing at all for this time after a stop, the app's link counts as lost. */
const SILENCE_MS = 800;

type Outcome = {
  /** The robot's first answer, if there was one. */
  answer?: Reply;
  /** The robot has reported that it went limp after the stop was sent. */
  hasFallen: boolean;
};

/**
 * Stops the robot. While the app's own link is down, the stop goes out over new links until the robot answers or falls.
 * When the own link is back, the stop is sent over it again, since the robot may accept no other link.
 */
export const sendStop = () =>
  new Promise<Outcome>((resolve) => {
    let answer: Reply | undefined;
    let hasFallen = false;
    // The flow below ends with the robot's answer, with its fall, or after `GIVE_UP_MS`.
    const { run, stop } = createFlow((isRunning) => isRunning || resolve({ answer, hasFallen }));
    const endWith = (first: Reply) => {
      answer = first;
      stop();
    };
    const { accid } = robotNow();
    run(async (step) => {
      setTimeout(stop, GIVE_UP_MS);
      const handleFall = () => {
        hasFallen = true;
        // A person may now make the robot stand up. A late copy of this stop would make it fall again.
        stop();
      };
      step.atEnd(onLimp(handleFall));
      step.atEnd(useRobotStore.subscribe(() => isOwnRobotExpected() || stop()));
      // When the app's link is just back, another robot may have taken the address.
      const sendOverAppLink = () =>
        (isUnidentified(robotNow()) ? sendIfSame(robotApi, accid) : sendCommands(robotApi)).then(endWith, () => {});
      step.atEnd(link.subscribeOpen(sendOverAppLink));
      void sendOverAppLink();
      link.giveUpIfSilent(SILENCE_MS);
      while (isOwnRobotExpected()) {
        await step(until(useRobotStore, ({ robot }) => !robot.isConnected));
        const reply = withSeparateLink(step, (robot) => sendIfSame(robot, accid));
        await step(Promise.race([reply.then(endWith, () => pause(FAILED_MS)), pause(NEW_LINK_MS)]));
      }
    });
  });

/** False if the user has ended the link, or if another robot has answered: that robot must not fall. */
function isOwnRobotExpected() {
  const { isManualDisconnect, reconnectRequiresManualConnect } = robotNow();
  return !isManualDisconnect && !reconnectRequiresManualConnect;
}

/**
 * Stops the robot unless another one has taken its address. A robot that does not tell who it is may be the right one.
 */
async function sendIfSame(robot: OpenRobotApi, accid: string) {
  const status = await Promise.race([robot.requestGetRobotStatus().catch(() => undefined), pause(NAME_MS)]);
  if (accid && status?.accid && status.accid !== accid) throw new Error("another robot has answered");
  return sendCommands(robot);
}

/** Sends all commands of a stop. Resolves to the answer to the first command. */
function sendCommands(robot: OpenRobotApi) {
  const answer = robot.requestDamping();
  cancelTask(robot);
  // Stops once more: the robot may have got up for the next step before its task was ended.
  robot.requestDamping().catch((error) => console.warn("[stop] not stopped again", error));
  cancelRoute(robot);
  return answer;
}
