import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { toastApi } from "@/core/overlays/toastApi";
import { type TextKey, useTranslation } from "@/texts";

/** The button of a last step leads back, once only; where there is something to tell, it is told first. */
export function useFinish(completed?: TextKey) {
  const { t } = useTranslation();
  const [isDone, setIsDone] = useState(false);
  const finish = useFlow(async (step) => {
    setIsDone(true);
    if (completed) {
      toastApi.success(t(completed), { duration: 1_000 });
      await step(pause(2_000));
    }
    goBack();
  });
  // Taps that were still meant for the step before must not skip what is to be done by hand now.
  return { label: t("common.confirm"), disabled: isDone, onPress: () => finish.run(), setsMoving: true };
}
