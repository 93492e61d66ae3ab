import { useProductionStore } from "@/core/buildSwitches";
import { useFlow } from "@/core/flow";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useWhile } from "@/core/useWhile";

import { useRobotStore } from "../useRobotStore";
import { getPackageList } from "./packages";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** Fetches the newest package for the type of the connected robot. */
export function useLatestPackage() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  // A new robot has no internet at first, and neither has a tablet that is on its hotspot.
  const isOnline = useRobotStore(({ robot }) => robot.internetOnline === "1");
  const isProduction = useProductionStore((state) => state.isProduction);
  const fetching = useFlow(async (step) => {
    const { setLatestPackage } = useFirmwareUpgradeStore.getState();
    // The previous package may be for another type of robot, and must not be offered if the list cannot be fetched.
    setLatestPackage(null);
    const [newest = null] = await step(
      getPackageList(resolveRobotTypeFromAccid(accid), { silent: true, signal: step.signal }),
    );
    setLatestPackage(newest);
  });
  useWhile(accid !== "", fetching, `${accid} ${isProduction} ${isOnline}`);
}
