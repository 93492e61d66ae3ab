import { CanceledError, RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n, type TextKey } from "@/texts";

/** A service that gave no answer may have done what it was asked. */
export const isUnanswered = (error: unknown) =>
  error instanceof RequestError && !(error instanceof CanceledError) && error.status === undefined;

/**
 * Waits for work that changes something at a service. Without an answer, `look` tells what the service keeps by now; it
 * gives nothing if the work was not done.
 */
export async function carryOut<Result>(
  work: Promise<Result>,
  look: () => Promise<Result | false | undefined>,
): Promise<Result> {
  try {
    return await work;
  } catch (error) {
    if (!isUnanswered(error)) throw error;
    const found = await look();
    if (found) return found;
    // By now it is certain.
    throw new Error((error as RequestError).message);
  }
}

/** Says that it has failed, in the error's own words if there are no others; only that the network has, if that is all that is known. */
export function tellFailure(error: unknown, key?: TextKey, duration?: number) {
  const text = key && !isUnanswered(error) ? i18n.t(key) : error instanceof Error && error.message;
  toastApi.error(text || i18n.t("common.request.failed"), { duration });
}
