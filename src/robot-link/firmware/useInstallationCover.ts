import { isLimp, useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/**
 * Whether the robot's installation takes the whole screen. A robot that walks installs nothing, whatever it says: it
 * needs its stop, and is missed when its link is lost.
 */
export function useInstallationCover() {
  const isInstalling = useFirmwareUpgradeStore(({ step }) => step >= 2);
  const isAtRest = useRobotStore(({ robot }) => robot.robotStatus === "" || isLimp(robot));
  return isInstalling && isAtRest;
}
