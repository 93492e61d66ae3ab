import { RequestError } from "@/core/http/request";
import { newTraceId, trackControlRunEvent } from "@/robot-link/analytics/analytics";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";

import type { WorkItem, WorkSource } from "../works/WorkItem";

export type RunResult = "success" | "failure" | "timeout" | "interrupted" | "emergency_stop";
export type FailureCode =
  "command_rejected" | "execution_error" | "command_timeout" | "robot_disconnected" | "communication_error";
export type Outcome = { result: RunResult; failureCode?: FailureCode };

const names: Record<WorkSource, string> = {
  official: "control.dance.run",
  official_action: "control.motion.run",
  choreography: "control.dance_composer.run",
  video_imitation: "control.video_imitation.run",
  manual_teach: "control.manual_teaching.run",
};

export const resolveRunEventNames = (source: WorkSource) => ({
  started: `${names[source]}.started`,
  result: `${names[source]}.result`,
});

/** By which name the robot or the cloud knows the work. */
const internalRefs: Record<WorkSource, (work: WorkItem) => string | undefined> = {
  official: ({ rcMapping, danceName }) => rcMapping || danceName,
  official_action: ({ motionNameEn }) => motionNameEn,
  choreography: ({ danceName }) => danceName,
  video_imitation: ({ danceName }) => danceName,
  manual_teach: ({ id }) => id,
};

export function resolveContentRef(work: WorkItem) {
  const reference = (internalRefs[work.source](work) || work.id).trim();
  const name = work.name.trim();
  return name ? `${name}【${reference}】` : reference;
}

/** Why a step of a run has failed, as far as its error tells. */
export function resolveFailureFromError(error: unknown): Outcome {
  const message = (error instanceof Error ? error.message : "").toLowerCase();
  const says = (...words: string[]) => words.some((word) => message.includes(word));
  const gotNoReply = error instanceof RequestError && error.status === undefined;
  if (error instanceof ResponseTimeoutError) return { result: "timeout", failureCode: "command_timeout" };
  if (gotNoReply) return { result: "failure", failureCode: "communication_error" };
  if (says("timeout")) return { result: "timeout", failureCode: "command_timeout" };
  if (says("disconnect", "closed")) return { result: "failure", failureCode: "robot_disconnected" };
  if (says("connect", "network", "upload", "cpyparty"))
    return { result: "failure", failureCode: "communication_error" };
  return { result: "failure", failureCode: "execution_error" };
}

/** Reports that a run begins. Gives back what reports how it ended; only the first call does. */
export function trackRun(work: WorkItem) {
  const { started, result: ended } = resolveRunEventNames(work.source);
  const run = { traceId: newTraceId(), contentRef: resolveContentRef(work) };
  let isOpen = true;
  trackControlRunEvent({ ...run, eventName: started });
  return (outcome: Outcome) => {
    if (isOpen) trackControlRunEvent({ ...run, eventName: ended, ...outcome });
    isOpen = false;
  };
}
