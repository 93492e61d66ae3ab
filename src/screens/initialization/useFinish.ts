import { router } from "expo-router";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { type TextKey, useTranslation } from "@/texts";

/** The button of a last step: tells that all is done and leads back. */
export function useFinish(completed: TextKey) {
  const { t } = useTranslation();
  const finish = useFlow(async (step) => {
    toastApi.success(t(completed), { duration: 1_000 });
    await step(pause(2_000));
    router.back();
  });
  return { label: t("common.confirm"), disabled: finish.isRunning, onPress: () => finish.run() };
}
