import { v7 } from "uuid";

import { appVersion } from "@/core/appVersion";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";

import { robotNow } from "../useRobotStore";

/** The start or the end of a work on the robot, in the form that the analytics service expects. */
export type ControlRunEvent = {
  schema_version: 1;
  event_id: string;
  event_name: string;
  occurred_at: string;
  session_id: string;
  app_version: string;
  robot_id: string;
  robot_model: string;
  /** The events for the start and the end of a run have the same id. */
  trace_id: string;
  result?: string;
  failure_code?: string;
  properties: { content_ref: string };
};

export type ControlRun = {
  eventName: string;
  /** Identifies the work. */
  contentRef: string;
  traceId: string;
  result?: string;
  failureCode?: string;
};

/** Returns nothing if the robot or the work is unknown. */
export function buildEvent(run: ControlRun, sessionId: string): ControlRunEvent | undefined {
  const { eventName, traceId, result, failureCode } = run;
  const robotId = robotNow().accid.trim();
  const model = robotId && resolveRobotTypeFromAccid(robotId);
  if (!/^HU_[A-Z]\d\d_\d\d$/.test(model)) {
    console.log("[analytics] skip event without robot context", eventName);
    return undefined;
  }
  const contentRef = run.contentRef.trim().slice(0, 128);
  if (!contentRef) {
    console.log("[analytics] skip event without content_ref", eventName);
    return undefined;
  }
  return {
    schema_version: 1,
    event_id: v7(),
    event_name: eventName,
    occurred_at: new Date().toISOString(),
    session_id: sessionId,
    app_version: appVersion,
    robot_id: robotId,
    robot_model: model,
    trace_id: traceId,
    ...(result && { result }),
    ...(failureCode && { failure_code: failureCode }),
    properties: { content_ref: contentRef },
  };
}
