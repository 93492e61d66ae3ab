import { robotApi } from "@/robot-link";
import { isActionEnd } from "@/robot-link/robotApi";

import type { WorkItem } from "../../works/WorkItem";
import { close, endOf } from "../performance";
import { failure, isAccepted, isActionName, type Plan } from "../Run";

export function officialAction({ motionNameEn = "" }: WorkItem): Plan {
  const name = motionNameEn.trim();
  if (!isActionName(name)) return "actionNameMissing";
  return async (step, { robot, unlessStopped }) => {
    const action = { isEnd: isActionEnd, close: () => unlessStopped(() => robotApi.requestSetMotionEngine(0)) };
    const end = await step(endOf(step, robot.requestActionSync({ name, music: "" }), action));
    if (!isAccepted(end)) throw failure("actionRunFailed");
    await step(close(action));
    return "actionRunSuccess";
  };
}
