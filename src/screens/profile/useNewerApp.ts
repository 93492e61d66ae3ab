import { useEffect, useEffectEvent, useState } from "react";

import { appVersion } from "@/core/appVersion";
import { useFlow } from "@/core/flow";
import { compareVersions } from "@/robot-link/firmware/compareVersions";
import { getPackageList, type Package } from "@/robot-link/firmware/packages";

/** Whether a package of this app is newer than the app itself. Asked for when the page opens, and with `check`. */
export function useNewerApp() {
  /** None until the server has answered the last question. */
  const [newest, setNewest] = useState<Package>();
  const checking = useFlow(async (step) => {
    try {
      // Nobody is told of its failure once the page is left.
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
