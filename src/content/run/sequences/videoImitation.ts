import { until } from "@/core/until";
import { reasonOf, useRobotStore } from "@/robot-link";

import { robotFiles } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { holdNextRun } from "../performance";
import { type Plan, RunFailure, tell, textOf } from "../Run";

type RobotState = ReturnType<typeof useRobotStore.getState>;
const isCompleted = ({ robot }: RobotState) => robot.controllerSequenceState === "completed";

export function videoImitation({ actionTxtUrl }: WorkItem): Plan {
  if (!actionTxtUrl) return "noActionData";
  return async (step, { robot, succeed, walkAgain }) => {
    await step(holdNextRun(robotFiles.copyActionTxtToImitate(actionTxtUrl, step)));
    const { data } = await step(robot.requestEnterVideoMimic());
    if (data.result !== "success") {
      throw new RunFailure(reasonOf(data) ?? textOf("runFailedRetry"), "command_rejected");
    }
    tell.success("runStarted");
    // It may still report the end of an earlier run.
    await step(until(useRobotStore, (state) => !isCompleted(state)));
    await step(until(useRobotStore, isCompleted));
    await step(succeed());
    await step(holdNextRun(walkAgain()));
    return "runFinished";
  };
}
