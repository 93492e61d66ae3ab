import { useEffect, useEffectEvent, useState } from "react";

import { appVersion } from "@/core/appVersion";
import { useFlow } from "@/core/flow";
import { compareVersions } from "@/robot-link/firmware/compareVersions";
import { getPackageList, type Package } from "@/robot-link/firmware/packages";

/** The package of this app that is newer than the app itself, if there is one. Asked for once, when the page opens. */
export function useNewerApp() {
  const [newest, setNewest] = useState<Package>();
  const checking = useFlow(async (step) => {
    const [first] = await step(getPackageList("pad_app"));
    setNewest(first);
  });
  const check = useEffectEvent(checking.run);
  useEffect(() => check(), []);
  return newest?.version && compareVersions(appVersion, newest.version) > 0 ? newest : undefined;
}
