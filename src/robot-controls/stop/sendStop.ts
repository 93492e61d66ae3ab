import { createFlow, pause } from "@/core/flow";
import { type Reply, robotApi, robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import type { OpenApi } from "@/robot-link/robotApi";
import { withSeparateLink } from "@/robot-link/withSeparateLink";

import { cancelRoute, cancelTask } from "../run/cancelTask";

/** In milliseconds: how long the app waits for an answer before it sends the stop again. */
const ANSWER_MS = 500;
/** In milliseconds: the same for a link that has failed, since the robot can't have received the stop. */
const FAILED_MS = 100;
/** In milliseconds: how long the app sends the stop again and again, and then how long it waits for the last answer. */
const TRYING_MS = 5_000;
/** In milliseconds. If the robot sends nothing at all for this time after a stop, the app's link counts as lost. */
const SILENCE_MS = 1_500;

/**
 * Stops the robot. Resolves to its first answer, or to undefined if there is none. The app's link may be down, or lost
 * without notice. Until the robot answers, the stop therefore also goes out over new links.
 */
export const sendStop = () =>
  new Promise<Reply | undefined>((resolve) => {
    const { run } = createFlow((isRunning) => isRunning || resolve(undefined));
    run(async (step) => {
      const attempts: Promise<void>[] = [];
      const endWith = (answer: Reply) => {
        resolve(answer);
        step.stop();
      };
      /** Resolves when it is time for the next attempt. */
      function attempt(answer: Promise<Reply>) {
        const ended = answer.then(endWith, () => pause(FAILED_MS));
        attempts.push(ended);
        return Promise.race([ended, pause(ANSWER_MS)]);
      }
      const end = performance.now() + TRYING_MS;
      if (robotNow().isConnected) {
        link.giveUpIfSilent(SILENCE_MS);
        await step(attempt(sendCommands(robotApi)));
      }
      while (performance.now() < end) await step(attempt(withSeparateLink(step, sendCommands)));
      await step(Promise.race([Promise.all(attempts), pause(TRYING_MS)]));
    });
  });

/** Sends all commands of a stop. Returns the answer to the first. */
function sendCommands(robot: OpenApi) {
  const answer = robot.requestDamping();
  cancelTask(robot);
  // Stops once more: the robot may have got up for the next step before its task was ended.
  robot.requestDamping().catch((error) => console.warn("[stop] not stopped again", error));
  cancelRoute(robot);
  return answer;
}
