import { isLimp, useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/**
 * Whether an installation covers the whole screen. A walking robot is not installing, whatever it reports: then its
 * stop slider and the notice of a lost link must stay visible.
 */
export function useInstallationCover() {
  const isInstalling = useFirmwareUpgradeStore(({ step }) => step >= 2);
  const isAtRest = useRobotStore(({ robot }) => robot.robotStatus === "" || isLimp(robot));
  return isInstalling && isAtRest;
}
