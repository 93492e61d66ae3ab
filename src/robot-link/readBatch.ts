import { isZefra } from "@/core/robotTypes";

import { readMessage } from "./readMessage";
import type { Reported } from "./useRobotStore";

type Field = Exclude<keyof Reported, "accid">;

/** Which part of the robot reports a field, and under which key. */
const SOURCES: Record<Field, readonly [hardwareId: "peripheral" | "system_info", key: string]> = {
  battery: ["peripheral", "battery"],
  batChg: ["peripheral", "bat_chg"],
  version: ["system_info", "version"],
  joystickConn: ["peripheral", "joystickconn"],
  joystickBattery: ["peripheral", "joystickbattery"],
  joystickSignal: ["peripheral", "joysticksignal"],
  robotStatus: ["system_info", "robot_status"],
  controllerSequenceState: ["system_info", "controller_sequence_state"],
  currentState: ["system_info", "current_state"],
  lightStatus: ["system_info", "led_global_enable"],
  walkGait: ["system_info", "walk_gait"],
  internetOnline: ["system_info", "internet_online"],
};
export const FIELDS = Object.keys(SOURCES) as Field[];

/** What a batch of messages tells of the robot, whatever nonsense they hold: for each field, the last word. */
export function readBatch(texts: string[]) {
  const batch: Partial<Reported> = {};
  for (const text of texts) {
    const { accid, title, data } = readMessage(text) ?? {};
    if (typeof accid === "string" && accid.trim()) batch.accid = accid;
    if (title === "notify_robot_info") Object.assign(batch, readRobotInfo(data));
  }
  return batch;
}

function readRobotInfo(data: unknown) {
  const hasLight = isZefra();
  const info: Partial<Reported> = hasLight ? {} : { lightStatus: "" };
  const parts = get(data, "result");
  for (const field of FIELDS) {
    if (field === "lightStatus" && !hasLight) continue;
    const [hardwareId, key] = SOURCES[field];
    const values = get(find(parts, "hardware_id", hardwareId), "values");
    const value = get(find(values, "key", key), "value");
    if (typeof value === "string") info[field] = field === "version" ? value.slice(value.lastIndexOf("-") + 1) : value;
  }
  return info;
}

const get = (from: unknown, key: string) =>
  typeof from === "object" && from !== null ? (from as Record<string, unknown>)[key] : undefined;
const find = (list: unknown, key: string, value: string) =>
  Array.isArray(list) ? list.find((entry) => get(entry, key) === value) : undefined;
