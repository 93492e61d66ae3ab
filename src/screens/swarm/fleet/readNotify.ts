import { isRecord, recordsOf } from "@/core/fromOutside";
import { pushes } from "@/robot-link/robotApi";

/** What a robot reports of itself under a key; only the first entry of each kind counts. */
function valueIn(frame: unknown, hardwareId: string, key: string) {
  if (!isRecord(frame) || frame.title !== pushes.robotInfo || !isRecord(frame.data)) return undefined;
  const part = recordsOf(frame.data.result).find((entry) => entry.hardware_id === hardwareId);
  return recordsOf(part?.values).find((entry) => entry.key === key)?.value;
}

/** Nothing unless the robot tells its state. */
export function parseRobotStatusFromNotifyPayload(frame: unknown) {
  const status = valueIn(frame, "system_info", "robot_status");
  return typeof status === "string" ? status.trim() || undefined : undefined;
}

/** In whole per cent; an empty text counts as an empty battery. */
export function parseBatteryFromNotifyPayload(frame: unknown) {
  const battery = valueIn(frame, "peripheral", "battery");
  const isTold = battery === null || typeof battery === "string" || typeof battery === "number";
  const level = isTold ? Number(battery) : NaN;
  return Number.isFinite(level) ? Math.min(Math.max(Math.round(level), 0), 100) : undefined;
}
