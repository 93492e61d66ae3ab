import { useRobotStore } from "../useRobotStore";
import { isFirmwareOutdated } from "./compareVersions";
import { requestDownload, requestInstall } from "./firmwareActions";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** The connected robot's firmware: what it has, what is new, and how far the upgrade is. */
export function useFirmwareUpgrade() {
  const currentVersion = useRobotStore(({ robot }) => robot.version);
  const { latestPackage, pendingInstallVersion, step, progress, isRequestingDownload } = useFirmwareUpgradeStore();
  const latestVersion = latestPackage?.version;
  return {
    currentVersion,
    latestPackage,
    latestVersion,
    description: latestPackage?.description,
    pendingInstallVersion,
    step,
    progress,
    isRequestingDownload,
    isOutdated: isFirmwareOutdated(currentVersion, latestVersion),
    requestDownload,
    requestInstall,
  };
}
