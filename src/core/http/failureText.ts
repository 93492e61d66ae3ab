import { plainText } from "@/core/fromOutside";
import { i18n } from "@/texts";

/** What a service says in an error reply; nothing of it is certain. */
type Reply = { message?: unknown; msg?: unknown; error?: unknown };
type Limit = { key?: unknown; details?: unknown };

/** What the user is told when a service refuses: its own words if it has any, and how long to wait if it says so. */
export function failureText(status: number, body: unknown) {
  const { message, msg, error } = (body ?? {}) as Reply;
  const text =
    [message, msg, error].map(plainText).find(Boolean) ?? i18n.t("common.request.failedWithStatus", { status });
  const seconds = secondsToWait(error);
  return seconds ? `${text} ${i18n.t("common.request.retryAfterSeconds", { seconds })}` : text;
}

function secondsToWait(error: unknown) {
  const { key, details } = (error ?? {}) as Limit;
  if ((key !== "RATE_LIMITED" && key !== "VERIFICATION_BUSY") || !Array.isArray(details)) return undefined;
  return details.map((detail) => detail?.retryAfterSeconds).find((seconds) => typeof seconds === "number");
}
