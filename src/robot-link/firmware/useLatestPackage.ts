import { useEffect, useEffectEvent, useRef } from "react";

import { useProductStore } from "@/core/buildSwitches";
import { pause, useFlow } from "@/core/flow";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";

import { useRobotStore } from "../useRobotStore";
import { getPackageList } from "./packages";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

const ASK_AGAIN_AFTER = 10_000;

/** Keeps the newest package for the connected robot's type in the store. */
export function useLatestPackage() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  const isProduct = useProductStore((state) => state.isProduct);
  const { setLatestPackage } = useFirmwareUpgradeStore.getState();
  const knownType = useRef("");

  const fetching = useFlow(async (step, type: string) => {
    for (;;) {
      try {
        const [newest = null] = await step(getPackageList(type, { silent: true, signal: step.signal }));
        return setLatestPackage(newest);
      } catch (error) {
        console.warn("[firmware] no package list", error);
      }
      // A new robot has no internet at first, and neither has a tablet that is on its hotspot.
      await step(pause(ASK_AGAIN_AFTER));
    }
  });
  const update = useEffectEvent(() => {
    fetching.stop();
    if (!accid) return;
    const type = resolveRobotTypeFromAccid(accid);
    // A robot must never be offered a package for another type, even if the fetch fails.
    if (type !== knownType.current) setLatestPackage(null);
    knownType.current = type;
    fetching.run(type);
  });
  useEffect(() => update(), [accid, isProduct]);
}
