import { robotNow } from "../useRobotStore";
import { compareVersions } from "./compareVersions";
import { getUpgradeStatus, type UpgradeState } from "./updateService";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** For this time after the robot has accepted an installation, the app does not show its progress. */
export const INSTALL_DISPLAY_DELAY_MS = 5_000;
/** How long after `installDisplayReadyAt` a robot that is going to install may still report "idle". */
const LATE_START_MS = 15_000;

/** Called when the robot has accepted an installation. The installation is shown even if the robot reports nothing. */
export function showInstallationSoon() {
  const { getState } = useFirmwareUpgradeStore;
  const displayAt = performance.now() + INSTALL_DISPLAY_DELAY_MS;
  getState().setInstallDisplayReadyAt(displayAt);
  setTimeout(() => {
    // A second request starts the delay again. If the robot has reported the installation, it is already shown.
    if (getState().installDisplayReadyAt === displayAt) getState().setStage(2, 0);
  }, INSTALL_DISPLAY_DELAY_MS);
}

/** Asks the robot for the progress of its upgrade and stores it. */
export async function readUpgradeProgress() {
  try {
    followUpgrade(await getUpgradeStatus());
  } catch {
    const { step, setStage } = useFirmwareUpgradeStore.getState();
    // The robot does not answer while it restarts.
    if (step === 3) setStage(3, 96);
  }
}

export function followUpgrade({ step, process, version }: UpgradeState) {
  const upgrade = useFirmwareUpgradeStore.getState();
  const progress = typeof process === "number" ? process : 0;
  const displayAt = upgrade.installDisplayReadyAt;

  if (step === 1) {
    const downloaded = versionOf(version);
    if (progress === 100 && !isNewerThanRobot(downloaded)) return upgrade.resetStage();
    if (downloaded) upgrade.setPendingInstallVersion(downloaded);
    upgrade.setStage(1, progress);
  } else if (step === 2) {
    if (displayAt && performance.now() < displayAt) return;
    upgrade.setInstallDisplayReadyAt(null);
    if (progress === 100) upgrade.setStage(3, 70);
    else upgrade.setStage(2, progress);
  } else if (!step) {
    const isStarting = displayAt && performance.now() < displayAt + LATE_START_MS;
    if (!isStarting) upgrade.resetStage();
  }
}

/** The version at the end of a package's name, such as "HU_Q73_01-2.1.0". */
function versionOf(name: unknown) {
  const text = typeof name === "string" ? name.trim() : "";
  return text.slice(text.lastIndexOf("-") + 1) || text;
}

function isNewerThanRobot(downloaded: string) {
  const { version } = robotNow();
  return !!version && !!downloaded && compareVersions(version, downloaded) > 0;
}
