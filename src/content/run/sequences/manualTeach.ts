import { pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { robotApi, useRobotStore } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { NO_LIMIT, type Plan, reasonIn, tell, textOf } from "../Run";

const ENTERING_MS = 8_000;
const LEAVING_MS = 10_000;

export function manualTeach({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, record, copy, closing }) => {
    tell.info("enteringTeachingMode");
    const entered = robotApi.requestEnterTeaching();
    let leaving: ReturnType<typeof leaveTeaching> | undefined;
    const leave = () => (leaving ??= leaveTeaching(entered));
    // Whatever happens from now on, the robot must leave that mode.
    step.atEnd(() => closing(leave()));

    await step(entered);
    await step(copy(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step)));
    if (await step(waitForRobotStatus(step, "Teaching", ENTERING_MS))) {
      const { data } = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE, NO_LIMIT));
      if (data.result && data.result !== "success") {
        record({ result: "failure", failureCode: "command_rejected" });
        toastApi.error(reasonIn({ message: data.message }) ?? textOf("executionFailed"));
      } else {
        record({ result: "success" });
        tell.success("playbackComplete");
      }
    } else {
      record({ result: "timeout", failureCode: "command_timeout" });
      tell.error("enterTeachingTimeout");
    }
    const { answer } = await step(leave());
    await step(answer);
  };
}

/** The command follows the answer to the one that has led there: it is out once this resolves. */
async function leaveTeaching(entered: Promise<unknown>) {
  await Promise.race([entered.catch(() => {}), pause(LEAVING_MS)]);
  return { answer: Promise.race([robotApi.requestExitTeaching().catch(() => {}), pause(LEAVING_MS)]) };
}

/** Whether the robot reports a state in time. */
const waitForRobotStatus = (step: Step, status: string, timeoutMs: number) =>
  new Promise<boolean>((resolve) => {
    const isThere = () => useRobotStore.getState().robot.robotStatus === status;
    if (isThere()) return resolve(true);
    const stopWatching = useRobotStore.subscribe(() => isThere() && resolve(true));
    const timer = setTimeout(() => resolve(false), timeoutMs);
    step.atEnd(stopWatching);
    step.atEnd(() => clearTimeout(timer));
  });
