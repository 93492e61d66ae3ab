import { useRobotStore } from "../useRobotStore";
import { isFirmwareOutdated } from "./compareVersions";
import { requestDownload, requestInstall } from "./firmwareActions";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** The firmware of the connected robot: its version, the newest version, and the progress of an upgrade. */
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
