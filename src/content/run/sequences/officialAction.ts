import { isRefusal } from "@/robot-link";
import { isActionEnd } from "@/robot-link/robotApi";

import type { WorkItem } from "../../works/WorkItem";
import { isActionName } from "../../works/robotSyncNames";
import { awaitPerformance } from "../awaitPerformance";
import { failure } from "../RunFailure";
import type { Plan } from "./Plan";

export function officialAction({ motionNameEn = "" }: WorkItem): Plan {
  const name = motionNameEn.trim();
  if (!isActionName(name)) return "actionNameMissing";
  return async (step, { into }) => {
    const asked = into("dance").requestActionSync({ name, music: "" });
    const end = await step(awaitPerformance(step, asked, isActionEnd));
    if (isRefusal(end)) throw failure("actionRunFailed");
    return "actionRunSuccess";
  };
}
