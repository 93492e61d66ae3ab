import { robotApi } from "@/robot-link";
import { isActionResult } from "@/robot-link/robotApi";

import type { WorkItem } from "../../works/WorkItem";
import { closeAfter } from "../lateAnswers";
import { type Plan, tell } from "../Run";

/** Robots may leave the result out when all went well. */
const isDone = ({ result }: { result?: unknown }) => result === undefined || result === "" || result === "success";

export function officialAction({ motionNameEn }: WorkItem): Plan {
  const name = motionNameEn?.trim();
  if (!name) return "actionNameMissing";
  return async (step, { robot, record }) => {
    const action = closeAfter(step, robot.requestActionSync({ name, music: "" }), {
      isAnswer: (message) => isActionResult(message, ""),
      close: ({ data }) => {
        if (isDone(data)) robotApi.requestSetMotionEngine(0).catch(() => {});
      },
    });
    if (isDone((await step(action)).data)) {
      record({ result: "success" });
      tell.success("actionRunSuccess");
    } else {
      record({ result: "failure", failureCode: "execution_error" });
      tell.error("actionRunFailed");
    }
  };
}
