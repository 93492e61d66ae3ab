import { useEffect, useEffectEvent } from "react";

import { useProductionStore } from "@/core/buildSwitches";
import { useFlow } from "@/core/flow";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useWhile } from "@/core/useWhile";
import { onNetworkChange } from "@/platform/network";

import { useRobotStore } from "../useRobotStore";
import { getPackageList } from "./packages";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** Fetches the newest package for the type of the connected robot. */
export function useLatestPackage() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  const isProduction = useProductionStore((state) => state.isProduction);
  const fetching = useFlow(async (step) => {
    const { setLatestPackage } = useFirmwareUpgradeStore.getState();
    // The previous package may be for another type of robot, and must not be offered if the list cannot be fetched.
    setLatestPackage(null);
    const [newest = null] = await step(getPackageList(resolveRobotTypeFromAccid(accid), { silent: true }));
    setLatestPackage(newest);
  });
  useWhile(accid !== "", fetching, `${accid} ${isProduction}`);

  // A tablet on the hotspot of a new robot has no internet, so the first attempt fails.
  const handleInternet = useEffectEvent(() => accid !== "" && fetching.run());
  useEffect(() => onNetworkChange(({ isInternetReachable }) => isInternetReachable && handleInternet()), []);
}
