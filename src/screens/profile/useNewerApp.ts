import { useEffect, useEffectEvent, useState } from "react";

import { appVersion } from "@/core/appVersion";
import { useFlow } from "@/core/flow";
import { compareVersions } from "@/robot-link/firmware/compareVersions";
import { getPackageList, type Package } from "@/robot-link/firmware/packages";

/** Whether a package of this app is newer than the app itself. Asked for once, when the page opens. */
export function useNewerApp() {
  /** None as long as the server has not answered. */
  const [newest, setNewest] = useState<Package>();
  const checking = useFlow(async (step) => {
    // Nobody is told of its failure once the page is left.
    const asking = new AbortController();
    step.atEnd(() => asking.abort());
    const [first = {}] = await step(getPackageList("pad_app", { signal: asking.signal }));
    setNewest(first);
  });
  const check = useEffectEvent(checking.run);
  useEffect(() => check(), []);
  const isNewer = !!newest?.version && compareVersions(appVersion, newest.version) > 0;
  return { newer: isNewer ? newest : undefined, isKnown: !!newest, isChecking: checking.isRunning };
}
