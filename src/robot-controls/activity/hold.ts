import { until } from "@/core/until";
import { onAppLeft } from "@/platform/onAppLeft";
import { isRefusal, isUnidentified, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { createRobotApi, type Moves } from "@/robot-link/robotApi";
import type { Reply } from "@/robot-link/robotMessage";
import type { Reported } from "@/robot-link/useRobotStore";

import { untilStopsAreAnswered, useStops } from "../stop/stops";
import { leaveMode, leaveModeNow } from "./leaveMode";
import { type Mode, type ModeName, modes } from "./modes";
import { orderKindOf } from "./orderKinds";
import { allowLateOrders, answerSignal, sendOrder } from "./orders";
import { adoptTeaching } from "./taughtRobot";
import { useActivity } from "./useActivity";

/** Why a hold has ended. */
export type Ending =
  /** The user has stopped the robot with a stop slider. */
  | "stop"
  /** The user has ended what the robot was performing. */
  | "exit"
  /** The robot was stopped in another way, such as with its gamepad. */
  | "limp"
  /** The robot is out of reach, or the app is connected to another one. */
  | "lost"
  /** Another job has taken the robot. */
  | "taken"
  /**
   * The robot was not told to move yet, and the user has left the screen or the app, or the robot was not ready for the
   * job, or has not obeyed a stop or an exit.
   */
  | "left"
  /** The job is done. */
  | "over";
/** Whether the user has stopped the robot, in the app or with its gamepad. */
export const isStop = (ending?: Ending) => ending === "stop" || ending === "limp";

export type JobOptions = {
  /** Ends the hold when the link is lost, even if the robot was already told to move. */
  endsWithLink?: boolean;
  /** If the hold ends after the robot was told to move, the flow continues, to see how the command ends. */
  outlivesHold?: boolean;
  /** With "teaching", a robot in teaching mode stays there. By default, it leaves that mode before the job begins. */
  keepsMode?: "teaching";
  onEnd?(ending: Ending): void;
};

export type Hold = {
  /** The commands that can move the robot. None is sent once the hold has ended. */
  robot: Moves;
  /** The same commands, for entering `mode`: the robot then leaves the mode when the hold ends. */
  into(mode: ModeName): Moves;
  /** Makes the robot leave the mode that it has entered, before the hold ends. So the job can check the answer. */
  leaveModeNow(): Promise<Reply | undefined>;
  /** Covers the app with "Running on Robot" until the hold ends. */
  cover(): void;
  end(ending: Ending): void;
  /** Ends the hold, unless the robot was already told to move for this job. */
  endIfPreparing(): void;
};

/** Creates the new hold, and ends the previous one. `stopFlow` ends the flow of the job. */
export function createHold(job: JobOptions, stopFlow: () => void) {
  const { endsWithLink = false, outlivesHold = false, onEnd = () => {} } = job;
  useActivity.getState().hold?.end("taken");
  const { accid } = robotNow();
  /** Preparations do not count, nor does driving with the pads. */
  let wasToldToMove = false;
  /** The mode that the robot has entered for this job. In the mode, the user could not drive it, so it has to leave. */
  let entered: Mode | undefined;
  const isCurrent = () => useActivity.getState().hold === hold;
  const isOther = (robot: Reported) => !!accid && !!robot.accid && robot.accid !== accid;

  const subscriptions = [
    onAppLeft(() => hold.endIfPreparing()),
    useRobotStore.subscribe(({ robot }, { robot: before }) => {
      const isLost = before.isConnected && !robot.isConnected;
      if (isOther(robot)) hold.end("lost");
      // The hold ends a moment later. Until then, a command that waits for its answer fails, so the job can still tell
      // the user why.
      else if (isLost && (endsWithLink || !wasToldToMove)) setTimeout(() => hold.end("lost"));
    }),
  ];

  /** During a stop, and while the link is back but the robot has not said who it is, no command may move the robot. */
  const mustWait = () => useStops.getState().unanswered > 0 || isUnidentified(robotNow());

  const createMoves = (mode?: ModeName): Moves =>
    createRobotApi({
      async sendAndWait(message, matcher, timeoutMs) {
        while (mustWait()) {
          await untilStopsAreAnswered();
          await until(useRobotStore, ({ robot }) => !isUnidentified(robot));
        }
        // The hold may have ended meanwhile. This promise then never settles, so the flow does not continue.
        if (!isCurrent()) return new Promise<never>(() => {});
        allowLateOrders();
        const reply = sendOrder(message, matcher, timeoutMs, answerSignal());
        const { isPreparation, startsTask, startsTeaching } = orderKindOf(message.title);
        const countAsTold = () => void (wasToldToMove = true);
        // Until the robot has answered, the user can leave a task. It is then cancelled.
        if (startsTask) reply.then(countAsTold, () => {});
        else if (!isPreparation) countAsTold();
        if (startsTeaching) adoptTeaching();
        if (mode) entered = modes[mode];
        return reply;
      },
      sendMessage: (text) => isCurrent() && !mustWait() && link.sendMessage(text),
    });

  const hold: Hold = {
    robot: createMoves(),
    into: createMoves,
    async leaveModeNow() {
      const reply = entered && (await leaveModeNow(entered, hold.robot));
      if (!isRefusal(reply?.data)) entered = undefined;
      return reply;
    },
    cover: () => useActivity.setState({ run: hold }),
    end(ending) {
      if (!isCurrent()) return;
      subscriptions.forEach((unsubscribe) => unsubscribe());
      // A stopped robot is not told to leave its mode: it would have to get up.
      if (entered && !isStop(ending)) leaveMode(accid, entered);
      useActivity.setState({ hold: undefined, run: undefined });
      onEnd(ending);
      if (!outlivesHold || !wasToldToMove) stopFlow();
    },
    endIfPreparing: () => wasToldToMove || hold.end("left"),
  };
  useActivity.setState({ hold });
  return hold;
}
