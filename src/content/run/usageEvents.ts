import { RequestError } from "@/core/http/request";
import { newTraceId, trackControlRunEvent } from "@/robot-link/analytics/analytics";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";

import type { WorkItem, WorkSource } from "../works/WorkItem";

export type FailureCode =
  "command_rejected" | "execution_error" | "command_timeout" | "robot_disconnected" | "communication_error";
export type Outcome = FailureCode | "success" | "interrupted" | "emergency_stop";

const names: Record<WorkSource, string> = {
  official: "control.dance.run",
  official_action: "control.motion.run",
  choreography: "control.dance_composer.run",
  video_imitation: "control.video_imitation.run",
  manual_teach: "control.manual_teaching.run",
};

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

/** Why a step of a run has failed, as far as its error tells. What is told in the user's language is known by its kind. */
export function resolveFailureFromError(error: unknown): FailureCode {
  if (error instanceof ResponseTimeoutError) return "command_timeout";
  if (error instanceof RequestError && error.status === undefined) return "communication_error";
  const message = error instanceof Error ? error.message.toLowerCase() : "";
  const says = (...words: string[]) => words.some((word) => message.includes(word));
  if (says("timeout")) return "command_timeout";
  if (says("disconnect", "closed")) return "robot_disconnected";
  return says("connect", "network", "upload", "cpyparty") ? "communication_error" : "execution_error";
}

/** How the service wants an outcome told. */
function resultOf(outcome: Outcome) {
  if (outcome === "success" || outcome === "interrupted" || outcome === "emergency_stop") return { result: outcome };
  return { result: outcome === "command_timeout" ? "timeout" : "failure", failureCode: outcome };
}

/** Reports that a run begins. Gives back what reports how it ended; only the first call does. */
export function trackRun(work: WorkItem) {
  const run = { traceId: newTraceId(), contentRef: resolveContentRef(work) };
  const eventName = names[work.source];
  let isOpen = true;
  trackControlRunEvent({ ...run, eventName: `${eventName}.started` });
  return (outcome: Outcome) => {
    if (isOpen) trackControlRunEvent({ ...run, eventName: `${eventName}.result`, ...resultOf(outcome) });
    isOpen = false;
  };
}
