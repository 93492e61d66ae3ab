import type { i18n } from "@/texts";

/** Returns a whole percentage. The service sends a fraction up to 1, or a percentage. */
export function normalizeProgress(progress = 0) {
  if (!Number.isFinite(progress)) return 0;
  const percentage = progress > 0 && progress <= 1 ? progress * 100 : progress;
  return Math.min(Math.max(Math.round(percentage), 0), 100);
}

/** For example "2 min 5s", or "--" if the wait is unknown. */
export function formatEstimatedWait(waitSeconds: number | undefined, t: typeof i18n.t) {
  if (waitSeconds === undefined || !Number.isFinite(waitSeconds) || waitSeconds < 0) return "--";
  const whole = Math.round(waitSeconds);
  const [minutes, seconds] = [Math.floor(whole / 60), whole % 60];
  if (minutes === 0) return t("imitate.waitSeconds", { seconds });
  return seconds === 0 ? t("imitate.waitMinutes", { minutes }) : t("imitate.waitMinutesSeconds", { minutes, seconds });
}
