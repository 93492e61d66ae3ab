import { RequestError } from "@/core/http/request";
import { newTraceId, trackControlRunEvent } from "@/robot-link/analytics/analytics";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";

import type { WorkItem, WorkSource } from "../works/WorkItem";

export type FailureCode =
  "command_rejected" | "execution_error" | "command_timeout" | "robot_disconnected" | "communication_error";
/** How a run has ended, as the statistics count it. */
export type Outcome =
  | { result: "success" | "interrupted" | "emergency_stop" }
  | { result: "failure" | "timeout"; failureCode: FailureCode };

const names: Record<WorkSource, string> = {
  official: "control.dance.run",
  official_action: "control.motion.run",
  choreography: "control.dance_composer.run",
  video_imitation: "control.video_imitation.run",
  manual_teach: "control.manual_teaching.run",
};

/** The name by which the robot or the cloud knows the work. */
const internalRefs: Record<WorkSource, (work: WorkItem) => string | undefined> = {
  official: ({ rcMapping, danceName }) => rcMapping || danceName,
  official_action: ({ motionNameEn }) => motionNameEn,
  choreography: ({ danceName }) => danceName,
  video_imitation: ({ danceName }) => danceName,
  manual_teach: ({ id }) => id,
};

function resolveContentRef(work: WorkItem) {
  const reference = (internalRefs[work.source](work) || work.id).trim();
  const name = work.name.trim();
  return name ? `${name}【${reference}】` : reference;
}

export const failedWith = (failureCode: FailureCode): Outcome => ({
  result: failureCode === "command_timeout" ? "timeout" : "failure",
  failureCode,
});

/**
 * Why a step has failed. Errors with a translated message are recognised by their type. The reasons of robots and of
 * the cloud are only texts, so their words decide.
 */
export function resolveFailureFromError(error: unknown) {
  if (error instanceof ResponseTimeoutError) return failedWith("command_timeout");
  if (error instanceof RequestError && error.status === undefined) return failedWith("communication_error");
  const message = error instanceof Error ? error.message.toLowerCase() : "";
  const says = (...words: string[]) => words.some((word) => message.includes(word));
  if (says("timeout")) return failedWith("command_timeout");
  if (says("disconnect", "closed")) return failedWith("robot_disconnected");
  return failedWith(says("connect", "network", "upload", "cpyparty") ? "communication_error" : "execution_error");
}

/** Reports that a run has started. Returns a function that reports how it has ended. Only its first call counts. */
export function reportRun(work: WorkItem) {
  const run = { traceId: newTraceId(), contentRef: resolveContentRef(work) };
  const name = names[work.source];
  let isOpen = true;
  trackControlRunEvent({ ...run, eventName: `${name}.started` });
  return (outcome: Outcome) => {
    if (isOpen) trackControlRunEvent({ ...run, eventName: `${name}.result`, ...outcome });
    isOpen = false;
  };
}
