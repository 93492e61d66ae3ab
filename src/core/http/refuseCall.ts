import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { RequestError, type RequestOptions } from "./request";

/**
 * The error for a call that must not be made, or a reply that must not be used. The user sees the same message as for a
 * failed call.
 */
export function refuseCall(reason: string, { silent }: Pick<RequestOptions, "silent"> = {}) {
  const message = i18n.t("common.request.failed");
  console.warn("[request] refused:", reason);
  if (!silent) toastApi.error(message);
  return new RequestError(message);
}
