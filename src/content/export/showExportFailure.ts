import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";

/** The toast also gives the reason: without internet or after a sign-out, the user need not try again. */
export const showExportFailure = (text: string, error: unknown) =>
  toastApi.error(text, { description: error instanceof RequestError ? error.message : undefined, duration: 6_000 });
