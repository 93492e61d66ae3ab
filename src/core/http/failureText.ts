import { plainText } from "@/core/fromOutside";
import { i18n } from "@/texts";

/** The error reply of a service. Any field may be missing or have another type. */
type Reply = { message?: unknown; msg?: unknown; error?: unknown };
type Limit = { key?: unknown; details?: unknown };

/** The error message for the user. It contains the text of the service and the time to wait, if the reply has them. */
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
