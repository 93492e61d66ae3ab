import { useStorageFailure } from "@/platform/useStorageFailure";
import { i18n } from "@/texts";

import { toastApi } from "./overlays/toastApi";

/**
 * Tells the user that changes can't be saved. With a full storage, nearly every change fails, so only the first failure
 * is reported.
 */
export function watchStorageFailures() {
  const end = useStorageFailure.subscribe(() => {
    end();
    toastApi.error(i18n.t("common.notSaved"), { duration: 10_000 });
  });
  return end;
}
