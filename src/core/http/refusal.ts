import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { RequestError, type RequestOptions } from "./request";

/** For a call that must not be made, or a reply that must not be taken: told like a call that has failed. */
export function refusal(reason: string, { silent }: Pick<RequestOptions, "silent"> = {}) {
  const message = i18n.t("common.request.failed");
  console.warn("[request] refused:", reason);
  if (!silent) toastApi.error(message);
  return new RequestError(message);
}
