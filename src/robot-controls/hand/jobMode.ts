import { until } from "@/core/until";
import { isRefusal, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { useStops } from "../stop/stops";
import { modeNameOf, modeOf, rememberMode } from "./enteredModes";
import { leaveMode } from "./leaveMode";
import { isImitating, type ModeName, modes } from "./modes";
import { type Order, REPORT_MS } from "./orders";

/** Remembers the mode that a job makes the robot enter. The robot has to leave it again, or it can't be driven. */
export function createJobMode(accid: string) {
  /** `askedAt`: when the robot was told to enter the mode. */
  let entered: { name: ModeName; askedAt: number } | undefined;
  return {
    /** Call this after sending a command that makes the robot enter a mode. */
    enter(name: ModeName, order: Order, reply: Promise<RobotMessage>) {
      // If the robot is still in another mode, that one stays stored, since the robot has to leave it.
      if (!modeOf(robotNow())) rememberMode(accid, name);
      entered = { name, askedAt: performance.now() };
      const forgetRefused = ({ data }: RobotMessage) => {
        // During a stop, a refusal may only mean that the stop has interrupted the command.
        const isInterrupted = order.stage !== "pending" || useStops.getState().unanswered > 0;
        if (!isRefusal(data) || isInterrupted) return;
        entered = undefined;
        // Otherwise, if the robot is in this mode later, for another tablet, this app would make it leave the mode.
        if (!modeOf(robotNow())) rememberMode(accid, undefined);
      };
      reply.then(forgetRefused, () => {});
    },
    /** Call this for each report of the robot. */
    update(robot: Reported) {
      // Another tablet may start an imitation during the job. The robot has to leave that mode, too.
      if (isImitating(robot) && entered?.name !== "imitation") entered = { name: "imitation", askedAt: -Infinity };
      // The robot may leave the mode between two dances. The stored name of the mode is then deleted, and has to be
      // stored again.
      if (entered && entered.name !== modeNameOf(accid) && modes[entered.name].isIn(robot))
        rememberMode(accid, entered.name);
    },
    /** Makes the robot leave the mode during the job. */
    async leave(robot: Moves) {
      const mode = entered && modes[entered.name];
      if (!mode) return undefined;
      // The robot refuses to leave a mode that it is still entering.
      await until(useRobotStore, ({ robot }) => mode.isIn(robot), REPORT_MS);
      // If the answer is lost, the robot's report shows that it has left the mode.
      const walks = until(useRobotStore, ({ robot }) => robot.robotStatus === "Walk").then(() => undefined);
      const reply = await Promise.race([mode.leave(robot), walks]);
      if (reply && isRefusal(reply.data)) return reply;
      await until(useRobotStore, ({ robot }) => !mode.isIn(robot), REPORT_MS);
      entered = undefined;
      return reply;
    },
    /** Makes the robot leave the mode after the job. */
    leaveAfterJob: () => entered && leaveMode(accid, entered.askedAt),
  };
}
