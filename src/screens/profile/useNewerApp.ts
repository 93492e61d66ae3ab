import { useEffect, useEffectEvent, useState } from "react";

import { appVersion } from "@/core/appVersion";
import { useFlow } from "@/core/flow";
import { compareVersions } from "@/robot-link/firmware/compareVersions";
import { getPackageList, type Package } from "@/robot-link/firmware/packages";

/** Whether there is a newer version of this app. It is checked when the page opens, and by `check`. */
export function useNewerApp() {
  /** Undefined until the server has answered the latest check. */
  const [newest, setNewest] = useState<Package>();
  const checking = useFlow(async (step) => {
    try {
      // With the signal, no failure is shown after the user has left the page.
      const [first = {}] = await step(getPackageList("pad_app", { signal: step.signal }));
      setNewest(first);
    } catch {
      setNewest(undefined);
    }
  });
  const begin = useEffectEvent(() => checking.run());
  useEffect(() => begin(), []);
  const isNewer = !!newest?.version && compareVersions(appVersion, newest.version) > 0;
  return {
    newer: isNewer ? newest : undefined,
    isKnown: !!newest,
    isChecking: checking.isRunning,
    check: () => checking.isRunning || checking.run(),
  };
}
