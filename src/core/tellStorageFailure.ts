import { useStorageFailure } from "@/platform/useStorageFailure";
import { i18n } from "@/texts";

import { toastApi } from "./overlays/toastApi";
import { until } from "./until";

/** Tells the user if changes can't be saved. One message is enough: with a full storage, nearly every change fails. */
export const tellStorageFailure = () =>
  void until(useStorageFailure, ({ hasFailed }) => hasFailed).then(() =>
    toastApi.error(i18n.t("common.notSaved"), { duration: 10_000 }),
  );
