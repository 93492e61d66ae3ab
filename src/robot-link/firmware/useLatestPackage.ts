import { useEffect, useEffectEvent, useRef } from "react";

import { useProductStore } from "@/core/buildSwitches";
import { pause, useFlow } from "@/core/flow";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";

import { useRobotStore } from "../useRobotStore";
import { getPackageList } from "./packages";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

const ASK_AGAIN_AFTER = 10_000;

/** Keeps the store's newest package that of the connected robot's type. */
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
      // On its first evening a robot has no internet yet, and neither has the tablet on its hotspot.
      await step(pause(ASK_AGAIN_AFTER));
    }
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
