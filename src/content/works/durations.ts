import { positiveNumber } from "@/core/fromOutside";

const twoDigits = (count: number) => String(count).padStart(2, "0");

/** For example "03:25", rounded to whole seconds. Empty if the length is unknown. */
export function formatDuration(seconds: unknown) {
  const length = positiveNumber(seconds);
  if (!length) return "";
  const whole = Math.round(length);
  return `${twoDigits(Math.floor(whole / 60))}:${twoDigits(whole % 60)}`;
}

/** For example "03:25", or "00:00" at the start. */
export const formatClock = (seconds: number) => formatDuration(seconds) || "00:00";

/** For example "3:25", for the time of a video that is playing. */
export function formatTime(seconds: number) {
  if (!Number.isFinite(seconds) || seconds < 0) return "0:00";
  return `${Math.floor(seconds / 60)}:${twoDigits(Math.floor(seconds % 60))}`;
}

/** The number of seconds in a text such as "03:25", or 0 if the text has another format. */
export function parseMmSs(text = "") {
  const [minutes, seconds, ...more] = text.split(":").map((part) => parseInt(part, 10));
  if (minutes === undefined || seconds === undefined || more.length > 0) return 0;
  return Math.max(0, minutes * 60 + seconds) || 0;
}
