import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";

/** The toast also gives the reason, such as a lost internet connection, so that the user knows what to do. */
export const showExportFailure = (text: string, error: unknown) =>
  toastApi.error(text, { description: error instanceof RequestError ? error.message : undefined, duration: 6_000 });
