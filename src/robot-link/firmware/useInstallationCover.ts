import { useEffect, useState } from "react";

import { isLimp, useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** A robot that makes no progress for five minutes does not come back by itself. */
const STUCK_AFTER_MS = 5 * 60_000;

/**
 * Whether an installation covers the whole screen. This is only possible while the robot is limp or silent, whatever it
 * reports about an installation. Otherwise, the stop slider and the notice of a lost link must stay visible.
 */
export function useInstallationCover() {
  const { step, progress } = useFirmwareUpgradeStore();
  const isLimpOrSilent = useRobotStore(({ robot }) => robot.robotStatus === "" || isLimp(robot));
  const isInstalling = step >= 2;
  const [isStuck, setIsStuck] = useState(false);
  useEffect(() => {
    if (!isInstalling) return;
    const timer = setTimeout(() => setIsStuck(true), STUCK_AFTER_MS);
    return () => {
      clearTimeout(timer);
      setIsStuck(false);
    };
  }, [isInstalling, step, progress]);
  return isInstalling && isLimpOrSilent && !isStuck;
}
