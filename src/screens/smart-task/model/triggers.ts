import { formatDateOnly } from "@/core/dates";

import { objectParam, type Params, paramStr } from "./params";
import { type TriggerCard, TRIGGER_COLOR } from "./workflow";

/** The kinds of triggers, by the robot's names, with the title and the detail of their cards. */
const triggers = {
  manual: ["手动触发", "手动点击触发"],
  timed: ["定时触发", "在指定时间触发"],
  voice: ["语音触发", "通过语音指令触发"],
  visual: ["视觉触发", "通过视觉识别触发"],
} as const;
export type TriggerKind = keyof typeof triggers;
export const TRIGGER_KINDS = Object.keys(triggers) as TriggerKind[];

export const triggerKindOf = (title?: string) => TRIGGER_KINDS.find((kind) => triggers[kind][0] === title);

export function triggerCard(kind: string, id: string): TriggerCard {
  const [title, detail] = Object.hasOwn(triggers, kind) ? triggers[kind as TriggerKind] : triggers.manual;
  return { id, type: "trigger", title, details: [detail], iconBg: TRIGGER_COLOR };
}

export const ONCE = "单日触发";
export const REPEATEDLY = "重复触发";
export const CUSTOM_FREQUENCY = "自定义";

/** Dates are "2026-05-20", times are "12:00", both in the device's time zone. Weekdays are 0 (Sunday) to 6. */
export type TimedTriggerConfig = {
  mode: typeof ONCE | typeof REPEATEDLY;
  date: string;
  time: string;
  frequency?: string;
  weekdays?: number[];
  endDate?: string;
};
export type ManualTriggerConfig = { method: string; key?: string; frequency?: string };
/** The settings of a trigger, by its kind. Other kinds have none. */
export type TriggerSettings = { timed: TimedTriggerConfig; manual: ManualTriggerConfig };

const HALF_A_DAY_MS = 12 * 3_600_000;
export const DEFAULT_TIME = "09:00";
export const BY_CONSOLE = "控制台触发";
export const BY_GAMEPAD = "手柄按钮触发";
export const GAMEPAD_KEYS = ["自定义", "A键", "B键", "X键", "Y键"] as const;
export const GAMEPAD_PRESSES = ["点击1次", "点击2次", "长按"] as const;
export const STORED_WEEKDAYS = "日一二三四五六";

const present = (texts: (string | undefined)[]) => texts.filter((text): text is string => !!text);

/** The settings as the head of a branch shows them. */
export function buildTimedBranchDetails({ mode, date, time, frequency, weekdays, endDate }: TimedTriggerConfig) {
  if (mode === ONCE) return present([mode, date, time]);
  const days = [...(weekdays ?? [])].sort((a, b) => a - b).map((day) => STORED_WEEKDAYS[day]);
  return present([mode, frequency, days.length > 0 ? `每周${days.join("、")}` : "", endDate && `${endDate}结束`, time]);
}
export const buildManualBranchDetails = ({ method, key, frequency }: ManualTriggerConfig) =>
  present(method === BY_GAMEPAD ? [method, key, frequency] : [method]);

type TriggerWithSettings<Config> = {
  defaults(): Config;
  /** Removes settings that don't apply, and adds defaults for missing ones. */
  normalize(config: Config): Config;
  detailsOf(config: Config): string[];
};
export const triggersWithSettings: { [Kind in keyof TriggerSettings]: TriggerWithSettings<TriggerSettings[Kind]> } = {
  timed: {
    // The default is the next noon. The robot's schedule has no date, so the robot could not wait for a later day.
    defaults: () => ({ mode: ONCE, date: formatDateOnly(Date.now() + HALF_A_DAY_MS), time: "12:00" }),
    normalize: ({ mode, date, time, frequency = CUSTOM_FREQUENCY, weekdays = [], endDate = date }) =>
      mode === ONCE ? { mode, date, time } : { mode, date, time, frequency, weekdays, endDate },
    detailsOf: buildTimedBranchDetails,
  },
  manual: {
    defaults: () => ({ method: BY_CONSOLE }),
    normalize: ({ method, key = GAMEPAD_KEYS[0], frequency = GAMEPAD_PRESSES[0] }) =>
      method === BY_GAMEPAD ? { method, key, frequency } : { method },
    detailsOf: buildManualBranchDetails,
  },
};

export const triggerKindIn = (start: Params) =>
  paramStr(start.ui_trigger_type) || (paramStr(start.enabled) === "1" ? "timed" : "manual");
const optional = (value: unknown) => paramStr(value) || undefined;

export const timedConfigIn = ({ mode, date, time, frequency, weekdays, endDate }: Params): TimedTriggerConfig => ({
  mode: mode === REPEATEDLY ? REPEATEDLY : ONCE,
  date: paramStr(date) || formatDateOnly(Date.now()),
  time: paramStr(time) || DEFAULT_TIME,
  frequency: optional(frequency),
  weekdays: Array.isArray(weekdays) ? weekdays.map(Number) : undefined,
  endDate: optional(endDate),
});
export const manualConfigIn = ({ method, key, frequency }: Params): ManualTriggerConfig => ({
  method: paramStr(method) || BY_CONSOLE,
  key: optional(key),
  frequency: optional(frequency),
});

/** The settings that the app has saved. For tasks from elsewhere, they are read from the robot's schedule. */
export function parseTimedConfig({ ui_trigger_config, run_at, repeat }: Params) {
  const isOnce = paramStr(repeat) === "once";
  const schedule: Params = isOnce ? { mode: ONCE } : { mode: REPEATEDLY, frequency: CUSTOM_FREQUENCY };
  const config = objectParam(ui_trigger_config) ?? schedule;
  return timedConfigIn({ ...config, time: paramStr(config.time) || run_at });
}
export const parseManualConfig = (start: Params) => manualConfigIn(objectParam(start.ui_trigger_config) ?? {});
