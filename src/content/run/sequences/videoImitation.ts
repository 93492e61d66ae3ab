import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";

import { robotFiles } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { failureText, type Plan, reasonIn, tell, textOf } from "../Run";

export function videoImitation({ actionTxtUrl }: WorkItem): Plan {
  if (!actionTxtUrl) return "noActionData";
  return async (step, { robot, record, walkAgain, copy }) => {
    await step(copy(robotFiles.copyActionTxtToImitate(actionTxtUrl, step)));
    const { data } = await step(robot.requestEnterVideoMimic());
    if (data.result !== "success") {
      record({ result: "failure", failureCode: "command_rejected" });
      return void toastApi.error(reasonIn({ message: data.message }) ?? textOf("runFailedRetry"));
    }
    tell.success("runStarted");
    await step(completion(step));
    record({ result: "success" });
    try {
      await step(walkAgain());
      tell.success("runFinished");
    } catch (error) {
      toastApi.error(failureText(error, "exitRunFailed"));
    }
  };
}

/** The robot's state may still be "completed" from an earlier run: only the change counts. */
const completion = (step: Step) =>
  new Promise<void>((resolve) => {
    const stopWatching = useRobotStore.subscribe(({ robot }, { robot: before }) => {
      const isCompleted = robot.controllerSequenceState === "completed";
      if (isCompleted && before.controllerSequenceState !== "completed") resolve();
    });
    step.atEnd(stopWatching);
  });
