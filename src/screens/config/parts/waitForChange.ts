import { CanceledError, RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n, type TextKey } from "@/texts";

/** Without an answer, the service may still have done what it was asked. */
const isUnanswered = (error: unknown) =>
  error instanceof RequestError && !(error instanceof CanceledError) && error.status === undefined;

/**
 * Waits for `work`, which changes something at a service. If there is no answer, `look` reads whether the change was
 * made: it resolves with the result, or with nothing.
 */
export async function waitForChange<Result>(
  work: Promise<Result>,
  look: () => Promise<Result | false | undefined>,
): Promise<Result> {
  try {
    return await work;
  } catch (error) {
    if (!isUnanswered(error)) throw error;
    const found = await look();
    if (found) return found;
    // A plain error instead of a `RequestError`: it is now certain that nothing was changed, so `isUnanswered` must be
    // false.
    throw new Error((error as RequestError).message);
  }
}

/**
 * Shows the text of `key`, or else the message of the error. If the service did not answer, only the network error is
 * certain, so that is shown.
 */
export function showError(error: unknown, key?: TextKey) {
  const text = key && !isUnanswered(error) ? i18n.t(key) : error instanceof Error && error.message;
  toastApi.error(text || i18n.t("common.request.failed"));
}
