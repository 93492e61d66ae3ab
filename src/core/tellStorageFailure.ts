import { useStorageFailure } from "@/platform/useStorageFailure";
import { i18n } from "@/texts";

import { toastApi, useToastStore } from "./overlays/toastApi";
import { until } from "./until";

/**
 * Tells the user if changes can't be saved. With a full storage, nearly every change fails, so the message appears only
 * once. But it also replaces each toast that tells a success, since the change was not saved.
 */
export function tellStorageFailure() {
  const tell = () => toastApi.error(i18n.t("common.notSaved"), { duration: 10_000 });
  void until(useStorageFailure, ({ failures }) => failures > 0).then(tell);
  return useStorageFailure.subscribe(() => useToastStore.getState().toast?.action === "success" && tell());
}
