import { useEffect, useEffectEvent, useRef } from "react";

import { useProductStore } from "@/core/buildSwitches";
import { useFlow } from "@/core/flow";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";

import { useRobotStore } from "../useRobotStore";
import { getPackageList } from "./packages";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** Keeps the store's newest package that of the connected robot's type. */
export function useLatestPackage() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  const isProduct = useProductStore((state) => state.isProduct);
  const { setLatestPackage } = useFirmwareUpgradeStore.getState();
  const knownType = useRef("");

  const fetching = useFlow(async (step, type: string) => {
    const [newest = null] = await step(getPackageList(type));
    setLatestPackage(newest);
  });
  const update = useEffectEvent(() => {
    fetching.stop();
    if (!accid) return;
    const type = resolveRobotTypeFromAccid(accid);
    // A robot must never be offered what was made for another type, also when the fetch fails.
    if (type !== knownType.current) setLatestPackage(null);
    knownType.current = type;
    fetching.run(type);
  });
  useEffect(() => update(), [accid, isProduct]);
}
