import { formatTime } from "@/content/works/durations";

/** Returns a text such as "02:48". Fractions of a second are dropped. */
export const formatDurationSec = (seconds: unknown) =>
  formatTime(typeof seconds === "number" ? seconds : 0).padStart(5, "0");
