import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";

/** Shows the reason, too: without internet or after a sign-out, it does not help to try again. */
export const showExportFailure = (text: string, error: unknown) =>
  toastApi.error(text, { description: error instanceof RequestError ? error.message : undefined, duration: 6_000 });
