import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { type Reply, robotApi, useRobotStore } from "@/robot-link";

import type { WorkItem } from "../../works/WorkItem";
import { close, endOf, type Performance } from "../performance";
import { failure, isAccepted, isBack, NO_LIMIT, type Plan, robotNow, type Run } from "../Run";

const ANSWER_MS = 4_000;
const REPORT_MS = 3_000;

const dance: Performance = {
  isEnd: ({ title }) => title === "response_dance",
  close: () => robotApi.requestSetMotionEngine(0),
};

export function officialDance({ rcMapping, danceName }: WorkItem): Plan {
  const name = rcMapping || danceName;
  if (!name) return "danceDataMissing";
  return async (step, run) => {
    const entering = robotApi.requestSetMotionEngine(1, NO_LIMIT);
    let hasBegun = false;
    run.atLast(async () => hasBegun || leaveDances(entering, run));
    const mode = await step(entering);
    if (mode.data.result !== "success") throw failure("modeSwitchFailed", "command_rejected");
    await step(run.mayBegin());
    hasBegun = true;
    const { result } = await step(endOf(step, run.robot.requestDance(name, NO_LIMIT), dance));
    await step(close(dance));
    if (result !== "success") throw failure("danceRunFailed");
    return "danceRunSuccess";
  };
}

/** For a run that has ended before its dance: nothing else would lead the robot out of the mode for dances. */
async function leaveDances(entering: Promise<Reply>, { unlessStopped }: Run) {
  const { accid } = robotNow();
  const isRefused = entering.then(
    ({ data }) => !isAccepted(data),
    () => false,
  );
  if (await Promise.race([isRefused, pause(ANSWER_MS)])) return;
  if (!(await isBack(accid))) return;
  // Until it reports, its posture is the one from before a lost link: it may have been stopped since.
  await until(useRobotStore, ({ robot }) => robot.battery !== "", REPORT_MS);
  await unlessStopped(() => robotApi.requestSetMotionEngine(0)).catch((error) => {
    console.warn("[run] still in the mode for dances", error);
  });
}
