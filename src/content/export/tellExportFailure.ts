import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";

/** With the reason under it: whoever has no internet, or is no longer signed in, should not just try again. */
export const tellExportFailure = (text: string, error: unknown) =>
  toastApi.error(text, { description: error instanceof RequestError ? error.message : undefined, duration: 6_000 });
