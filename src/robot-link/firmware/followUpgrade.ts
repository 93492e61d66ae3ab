import { useRobotStore } from "../useRobotStore";
import { compareVersions } from "./compareVersions";
import { getUpgradeStatus, type UpgradeState } from "./updateService";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** After an accepted installation the robot may still say "idle" for a while. */
const IDLE_AFTER_MARK = 15_000;
/** Three minutes of polls: a robot that answers none of them does not come back by itself. */
const MOST_UNANSWERED = 180;
let unanswered = 0;

/** Asks the robot how far its upgrade is, and takes it over. */
export async function pollUpgrade() {
  const { accid } = useRobotStore.getState().robot;
  const isOtherRobot = () => useRobotStore.getState().robot.accid !== accid;
  // A robot that restarts answers nobody: no error to tell the user of.
  const isRestarting = useFirmwareUpgradeStore.getState().step === 3;
  try {
    const state = await getUpgradeStatus({ silent: isRestarting });
    unanswered = 0;
    if (!isOtherRobot()) followUpgrade(state);
  } catch {
    unanswered++;
    const { step, setStage, resetStage } = useFirmwareUpgradeStore.getState();
    if (step < 2 || isOtherRobot()) return;
    // The upgrade covers the screen: that has to end, so that the user can connect anew or reach a stop.
    if (unanswered >= MOST_UNANSWERED) resetStage();
    else if (step === 3) setStage(3, 96);
  }
}

export function followUpgrade({ step, process, version }: UpgradeState) {
  const upgrade = useFirmwareUpgradeStore.getState();
  const progress = typeof process === "number" ? process : 0;
  const mark = upgrade.installDisplayReadyAt;

  if (step === 1) {
    const downloaded = versionOf(version);
    if (progress === 100 && !isNewerThanRobot(downloaded)) return upgrade.resetStage();
    if (downloaded) upgrade.setPendingInstallVersion(downloaded);
    upgrade.setStage(1, progress);
  } else if (step === 2) {
    if (mark && Date.now() < mark) return;
    upgrade.setInstallDisplayReadyAt(null);
    if (progress === 100) upgrade.setStage(3, 70);
    else upgrade.setStage(2, progress);
  } else if (!step) {
    const isStarting = upgrade.isRequestingDownload || (mark && Date.now() < mark + IDLE_AFTER_MARK);
    if (!isStarting) upgrade.resetStage();
  }
}

/** The end of a package's name, such as "HU_Q73_01-2.1.0". */
function versionOf(name: unknown) {
  const text = typeof name === "string" ? name.trim() : "";
  return text.slice(text.lastIndexOf("-") + 1) || text;
}

function isNewerThanRobot(downloaded: string) {
  const { version } = useRobotStore.getState().robot;
  return !!version && !!downloaded && compareVersions(version, downloaded) > 0;
}
