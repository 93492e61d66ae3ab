import { useStorageFailure } from "@/platform/useStorageFailure";
import { i18n } from "@/texts";

import { toastApi, useToastStore } from "./overlays/toastApi";

/**
 * Tells the user if changes can't be saved. With a full storage, nearly every change fails, so this is said only once.
 * After that, it is only added to toasts that report a success, since such a change may not have been saved. The text
 * of the visible toast always stays: it may be about a stop.
 */
export function watchStorageFailures() {
  let isTold = false;
  function tell() {
    const { toast } = useToastStore.getState();
    if (isTold && toast?.action !== "success") return;
    isTold = true;
    const [text, duration] = [i18n.t("common.notSaved"), 10_000];
    if (!toast) return toastApi.error(text, { duration });
    const action = toast.action === "success" ? "warning" : toast.action;
    const description = [toast.description, text].filter(Boolean).join("\n");
    toastApi.show(toast.title, { ...toast, action, description, duration });
  }
  if (useStorageFailure.getState().failures > 0) tell();
  return useStorageFailure.subscribe(tell);
}
