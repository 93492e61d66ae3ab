import { robotApi } from "@/robot-link";

import type { WorkItem } from "../../works/WorkItem";
import { closeAfter } from "../lateAnswers";
import { NO_LIMIT, type Plan, tell } from "../Run";

const leaveMotionEngine = () =>
  void robotApi.requestSetMotionEngine(0).catch((error) => console.warn("[run] motion engine stays on", error));

export function officialDance({ rcMapping, danceName }: WorkItem): Plan {
  const name = rcMapping || danceName;
  if (!name) return "danceDataMissing";
  return async (step, { robot, record }) => {
    const mode = await step(robot.requestSetMotionEngine(1, NO_LIMIT));
    if (mode.data.result !== "success") {
      record({ result: "failure", failureCode: "command_rejected" });
      return tell.error("modeSwitchFailed");
    }
    const dance = closeAfter(step, robot.requestDance(name, NO_LIMIT), {
      isAnswer: ({ title }) => title === "response_dance",
      close: leaveMotionEngine,
    });
    if ((await step(dance)).data.result === "success") {
      record({ result: "success" });
      tell.success("danceRunSuccess");
    } else {
      record({ result: "failure", failureCode: "execution_error" });
      tell.error("danceRunFailed");
    }
  };
}
