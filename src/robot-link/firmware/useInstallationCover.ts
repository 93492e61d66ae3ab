import { useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** Whether the robot's installation takes the whole screen; never from a robot that walks, which needs its stop. */
export function useInstallationCover() {
  const isInstalling = useFirmwareUpgradeStore(({ step }) => step >= 2);
  const isWalking = useRobotStore(({ robot }) => robot.isConnected && robot.robotStatus === "Walk");
  return isInstalling && !isWalking;
}
