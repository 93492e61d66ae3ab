import { reportedValue } from "@/robot-link/readBatch";

/** Undefined if the report does not contain the robot's state. */
export function parseRobotStatusFromNotifyPayload(data: unknown) {
  const status = reportedValue(data, "system_info", "robot_status");
  return typeof status === "string" ? status.trim() || undefined : undefined;
}

/** In whole per cent. An empty text and `null` count as an empty battery. */
export function parseBatteryFromNotifyPayload(data: unknown) {
  const battery = reportedValue(data, "peripheral", "battery");
  const canBeRead = battery === null || typeof battery === "string" || typeof battery === "number";
  const level = canBeRead ? Number(battery) : NaN;
  return Number.isFinite(level) ? Math.min(Math.max(Math.round(level), 0), 100) : undefined;
}

/** Whether the robot performs. Undefined if the report does not say so. */
export function parseIsRunningFromNotifyPayload(data: unknown) {
  const state = reportedValue(data, "system_info", "controller_sequence_state");
  return state === undefined ? undefined : state === "running";
}
