import { useEffect, useState } from "react";

import { isLimp, useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** Five minutes, in milliseconds. A robot that makes no progress for this long does not come back by itself. */
const LONGEST_STANDSTILL = 300_000;

/**
 * Whether an installation covers the whole screen. A walking robot is not installing, whatever it reports: then its
 * stop slider and the notice of a lost link must stay visible.
 */
export function useInstallationCover() {
  const { step, progress } = useFirmwareUpgradeStore();
  const isAtRest = useRobotStore(({ robot }) => robot.robotStatus === "" || isLimp(robot));
  const isInstalling = step >= 2;
  const [isStuck, setIsStuck] = useState(false);
  useEffect(() => {
    if (!isInstalling) return;
    const timer = setTimeout(() => setIsStuck(true), LONGEST_STANDSTILL);
    return () => {
      clearTimeout(timer);
      setIsStuck(false);
    };
  }, [isInstalling, step, progress]);
  return isInstalling && isAtRest && !isStuck;
}
