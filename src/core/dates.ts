import { getCurrentTimeZone } from "./timeZone";

/** Milliseconds since 1970, or a text in ISO 8601 form. */
type Time = number | string | null | undefined;
type Options = { timeZone?: string };

/** Returns a text such as "2026-05-09 07:03:00". A text that is not a date is returned unchanged. */
export function formatDateTime(time: Time, options?: Options) {
  if (!time) return "";
  const parts = partsOf(time, options);
  if (!parts) return String(time);
  const { year, month, day, hour, minute, second } = parts;
  return `${year}-${month}-${day} ${hour}:${minute}:${second}`;
}

/** Returns a text such as "2026-05-09", or "--" without a time. */
export function formatDateOnly(time: Time, options?: Options) {
  if (!time) return "--";
  const parts = partsOf(time, options);
  if (parts) return `${parts.year}-${parts.month}-${parts.day}`;
  const text = String(time).trim();
  return /^\d{4}-\d{2}-\d{2}/.exec(text)?.[0] ?? text;
}

/** The formats are kept, since creating one takes far longer on Android than using it. */
const formats = new Map<string, Intl.DateTimeFormat>();

function formatIn(timeZone: string) {
  let format = formats.get(timeZone);
  if (!format) {
    format = new Intl.DateTimeFormat("en-US", {
      timeZone,
      year: "numeric",
      month: "2-digit",
      day: "2-digit",
      hour: "2-digit",
      minute: "2-digit",
      second: "2-digit",
      hourCycle: "h23",
    });
    formats.set(timeZone, format);
  }
  return format;
}

function partsOf(time: number | string, { timeZone = getCurrentTimeZone() }: Options = {}) {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return undefined;
  return Object.fromEntries(
    formatIn(timeZone)
      .formatToParts(date)
      .map(({ type, value }) => [type, value]),
  );
}

type DurationUnit = "day" | "hour" | "minute" | "second";
type FormatUnit = (unit: DurationUnit, count: number, text: string) => string;

const unitNames = { day: "天", hour: "时", minute: "分", second: "秒" };

/** Returns a text such as "1天 02时 05秒". Days, hours and minutes are left out if they are zero. */
export function formatUsageDuration(
  duration: number | string | null | undefined,
  { formatUnit = (unit, _, text) => text + unitNames[unit] }: { formatUnit?: FormatUnit } = {},
) {
  if (duration === null || duration === undefined || duration === "") return "—";
  const whole = Math.floor(Number(duration));
  if (!Number.isFinite(whole)) return String(duration);
  const seconds = Math.max(whole, 0);
  const counts = {
    day: Math.floor(seconds / 86_400),
    hour: Math.floor((seconds % 86_400) / 3_600),
    minute: Math.floor((seconds % 3_600) / 60),
    second: seconds % 60,
  };
  return (Object.keys(counts) as DurationUnit[])
    .filter((unit) => unit === "second" || counts[unit] > 0)
    .map((unit) => formatUnit(unit, counts[unit], String(counts[unit]).padStart(unit === "day" ? 1 : 2, "0")))
    .join(" ");
}
