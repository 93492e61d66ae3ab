import { abilitiesOf } from "@/core/abilities";

import { pushes } from "./robotApi";
import type { RobotMessage } from "./robotMessage";
import type { RobotUpdate, Reported, Robot } from "./useRobotStore";

type Field = Exclude<keyof Reported, "accid">;

/** The hardware id and the key under which the robot reports each field. */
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
const FIELDS = Object.keys(SOURCES) as Field[];

/** An empty value replaces the known value of these fields only. */
const CAN_BE_EMPTY: readonly string[] = ["lightStatus", "internetOnline"] satisfies Field[];

/**
 * Reads what a batch of messages says about the robot. Invalid values are ignored, and the latest value of each
 * field counts.
 */
export function readBatch(messages: RobotMessage[], knownAccid = "") {
  const batch: RobotUpdate = {};
  for (const { accid, title, data } of messages) {
    if (typeof accid === "string" && accid.trim()) batch.accid = accid;
    if (title === pushes.robotInfo) Object.assign(batch, readRobotInfo(data, batch.accid ?? knownAccid));
  }
  return batch;
}

/**
 * All states that the robot has reported in the batch, in order. If the user was in another app, a batch can cover
 * minutes. The code that moves the robot has to notice that a robot was limp, and that a person has made it stand up
 * since.
 */
export const statusesIn = (messages: RobotMessage[]) =>
  messages.flatMap((message) => readBatch([message]).robotStatus || []);

/** The fields of a batch that differ from what is known. Most fields are never empty, so an empty value is ignored. */
export const changedFields = (robot: Robot, batch: RobotUpdate) =>
  Object.entries(batch).filter(
    ([field, value]) => value !== robot[field as keyof RobotUpdate] && (value || CAN_BE_EMPTY.includes(field)),
  );

function readRobotInfo(data: unknown, accid: string) {
  const { hasLight } = abilitiesOf(accid);
  const info: RobotUpdate = hasLight ? {} : { lightStatus: "" };
  for (const field of FIELDS) {
    if (field === "lightStatus" && !hasLight) continue;
    const value = reportedValue(data, ...SOURCES[field]);
    if (typeof value === "string") info[field] = field === "version" ? value.slice(value.lastIndexOf("-") + 1) : value;
  }
  if (info.robotStatus) info.hasReported = true;
  return info;
}

/** Reads a value from a report. Only the first entry of each kind counts. */
export function reportedValue(data: unknown, hardwareId: string, key: string) {
  const values = get(find(get(data, "result"), "hardware_id", hardwareId), "values");
  return get(find(values, "key", key), "value");
}

const get = (from: unknown, key: string) =>
  typeof from === "object" && from !== null ? (from as Record<string, unknown>)[key] : undefined;
const find = (list: unknown, key: string, value: string) =>
  Array.isArray(list) ? list.find((entry) => get(entry, key) === value) : undefined;
