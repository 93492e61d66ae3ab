import { isRefusal } from "@/robot-link";
import { isActionEnd } from "@/robot-link/robotApi";

import type { WorkItem } from "../../works/WorkItem";
import { endOf } from "../performance";
import { failure, isActionName, type Plan } from "../Run";

export function officialAction({ motionNameEn = "" }: WorkItem): Plan {
  const name = motionNameEn.trim();
  if (!isActionName(name)) return "actionNameMissing";
  return async (step, { into }) => {
    const end = await step(endOf(step, into("dance").requestActionSync({ name, music: "" }), isActionEnd));
    if (isRefusal(end)) throw failure("actionRunFailed");
    return "actionRunSuccess";
  };
}
