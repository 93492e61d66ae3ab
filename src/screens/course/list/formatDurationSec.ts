import { formatTime } from "@/content/works/durations";

/** "02:48", without the part of a second that is left over. */
export const formatDurationSec = (seconds: unknown) =>
  formatTime(typeof seconds === "number" ? seconds : 0).padStart(5, "0");
