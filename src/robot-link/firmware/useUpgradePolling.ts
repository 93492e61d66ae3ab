import { useEnvStore } from "@/core/buildSwitches";

import { useRepeated } from "../useRepeated";
import { useRobotStore } from "../useRobotStore";
import { isFirmwareOutdated } from "./compareVersions";
import { readUpgradeProgress } from "./followUpgrade";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/**
 * Polls the progress of an upgrade. If the robot's firmware is outdated, the polls also notice when an upgrade starts.
 */
export function useUpgradePolling() {
  const isSim = useEnvStore((state) => state.isSim);
  const isOutdated = useIsOutdated();
  const step = useFirmwareUpgradeStore((upgrade) => upgrade.step);
  const isDownloaded = useFirmwareUpgradeStore((upgrade) => upgrade.step === 1 && upgrade.progress === 100);

  const isPolling = !isSim && (step > 0 || isOutdated);
  const interval = step === 0 || isDownloaded ? 5_000 : 1_000;
  useRepeated(readUpgradeProgress, interval, isPolling);
}

function useIsOutdated() {
  const latestVersion = useFirmwareUpgradeStore(({ latestPackage }) => latestPackage?.version);
  return useRobotStore(
    ({ robot }) => robot.isConnected && robot.accid !== "" && isFirmwareOutdated(robot.version, latestVersion),
  );
}
