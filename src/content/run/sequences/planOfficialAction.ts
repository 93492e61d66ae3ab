import { isRefusal } from "@/robot-link";
import { isActionEnd } from "@/robot-link/robotApi";

import type { WorkItem } from "../../works/WorkItem";
import { isActionName } from "../../works/robotSyncNames";
import { waitForPerformance } from "../waitForPerformance";
import { createRunFailure } from "../RunFailure";
import type { Plan } from "./Plan";

export function planOfficialAction({ motionNameEn = "" }: WorkItem): Plan {
  const name = motionNameEn.trim();
  if (!isActionName(name)) return "actionNameMissing";
  return async (step, { into }) => {
    const asked = into("dance").requestActionSync({ name, music: "" });
    const end = await step(waitForPerformance(step, asked, isActionEnd));
    if (isRefusal(end)) throw createRunFailure("actionRunFailed");
    return "actionRunSuccess";
  };
}
