import { until } from "@/core/until";
import { isRefusal, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";

import { rememberMode } from "./enteredModes";
import { leaveMode } from "./leaveMode";
import { type ModeName, modes } from "./modes";
import { REPORT_MS } from "./orders";

/** Remembers the mode that a job makes the robot enter. The robot has to leave it again, or it can't be driven. */
export function createJobMode(accid: string) {
  /** `askedAt`: when the robot was told to enter the mode. */
  let entered: { name: ModeName; askedAt: number } | undefined;
  return {
    /** Call this after sending a command that makes the robot enter a mode. */
    enter(name: ModeName, reply: Promise<RobotMessage>) {
      const entry = { name, askedAt: performance.now() };
      entered = entry;
      if (name === "teaching") rememberMode(accid, name);
      const handleRefusal = ({ data }: RobotMessage) => {
        if (!isRefusal(data)) return;
        // The robot does not enter the mode, so nothing has to wait for that after the job.
        entry.askedAt = -Infinity;
        if (name === "teaching" && !modes.teaching.isIn(robotNow())) rememberMode(accid, undefined);
      };
      reply.then(handleRefusal, () => {});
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
    leaveAfterJob: () => entered && leaveMode(accid, entered.askedAt, modes[entered.name]),
  };
}
