import { formatDateOnly } from "@/core/dates";
import { isRecord } from "@/core/fromOutside";

import { type TriggerCard, TRIGGER_COLOR } from "./workflow";

/** What sets a task off, as the robot names it; with the card's title and detail. */
const triggers = {
  timed: ["定时触发", "在指定时间触发"],
  manual: ["手动触发", "手动点击触发"],
  voice: ["语音触发", "通过语音指令触发"],
  visual: ["视觉触发", "通过视觉识别触发"],
} as const;
export type TriggerKind = keyof typeof triggers;

export const kindOfTitle = (title?: string) =>
  (Object.keys(triggers) as TriggerKind[]).find((kind) => triggers[kind][0] === title) ?? "manual";

export function triggerCard(kind: string, id: string): TriggerCard {
  const [title, detail] = Object.hasOwn(triggers, kind) ? triggers[kind as TriggerKind] : triggers.manual;
  return { id, type: "trigger", title, details: [detail], iconBg: TRIGGER_COLOR };
}

export const ONCE = "单日触发";
export const CUSTOM_FREQUENCY = "自定义";

/** Dates are "2026-05-20", times "12:00", in the device's own time. Days of the week count from 0, Sunday. */
export type TimedTriggerConfig = {
  mode: "单日触发" | "重复触发";
  date: string;
  time: string;
  frequency?: string;
  weekdays?: number[];
  endDate?: string;
};
export type ManualTriggerConfig = { method: string; key?: string; frequency?: string };

export const DEFAULT_TIME = "09:00";
export const BY_CONSOLE = "控制台触发";
export const BY_GAMEPAD = "手柄按钮触发";
const WEEKDAYS = ["日", "一", "二", "三", "四", "五", "六"];

const present = (texts: (string | undefined)[]) => texts.filter((text): text is string => !!text);

/** What the head of a branch says of its settings. */
export function buildTimedBranchDetails({ mode, date, time, frequency, weekdays, endDate }: TimedTriggerConfig) {
  if (mode === ONCE) return [mode, date, ...present([time])];
  const days = [...(weekdays ?? [])].sort((a, b) => a - b).map((day) => WEEKDAYS[day]);
  return [
    mode,
    ...present([frequency, days.length > 0 ? `每周${days.join("、")}` : "", endDate && `${endDate}结束`, time]),
  ];
}
export const buildManualBranchDetails = ({ method, key, frequency }: ManualTriggerConfig) =>
  present(method === BY_GAMEPAD ? [method, key, frequency] : [method]);

/** Robots keep params in whatever form: texts, numbers, or JSON within a text. */
export const paramStr = (value: unknown) =>
  ["string", "number", "boolean", "bigint"].includes(typeof value) ? String(value) : "";

export function objectParam(value: unknown): Record<string, unknown> | undefined {
  if (isRecord(value)) return value;
  if (typeof value !== "string") return undefined;
  try {
    return objectParam(JSON.parse(value));
  } catch {
    return undefined;
  }
}

type Params = Record<string, unknown>;
const optional = (value: unknown) => paramStr(value) || undefined;

export const kindOfStart = (start: Params) =>
  paramStr(start.ui_trigger_type) || (paramStr(start.enabled) === "1" ? "timed" : "manual");

/** The settings as the app has written them; of a task from elsewhere, what its schedule tells. */
export function parseTimedConfig(start: Params): TimedTriggerConfig {
  const today = formatDateOnly(Date.now());
  const runAt = paramStr(start.run_at) || DEFAULT_TIME;
  const config = objectParam(start.ui_trigger_config);
  if (!config) {
    const isOnce = paramStr(start.repeat) === "once";
    return isOnce
      ? { mode: "单日触发", date: today, time: runAt }
      : { mode: "重复触发", date: today, time: runAt, frequency: "自定义" };
  }
  return {
    mode: config.mode === "重复触发" ? "重复触发" : "单日触发",
    date: paramStr(config.date) || today,
    time: paramStr(config.time) || runAt,
    frequency: optional(config.frequency),
    weekdays: Array.isArray(config.weekdays) ? config.weekdays.map(Number) : undefined,
    endDate: optional(config.endDate),
  };
}

export function parseManualConfig(start: Params): ManualTriggerConfig {
  const config = objectParam(start.ui_trigger_config) ?? {};
  return {
    method: paramStr(config.method) || BY_CONSOLE,
    key: optional(config.key),
    frequency: optional(config.frequency),
  };
}
