import { robotNow } from "../useRobotStore";
import { compareVersions } from "./compareVersions";
import { getUpgradeStatus, type UpgradeState } from "./updateService";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";
import { verifyInstallation } from "./verifyInstallation";

/** In milliseconds. For this long, the robot may still report "idle" after it has accepted an installation. */
const IDLE_AFTER_MARK = 15_000;
/** Three minutes of polls without an answer: such a robot does not come back by itself. */
const MOST_UNANSWERED = 180;
/**
 * Ten minutes, in milliseconds. If the reports have not changed for this long, the installation counts as lost, too.
 */
const LONGEST_STANDSTILL = 600_000;
let unanswered = 0;
let lastNews = { text: "", time: 0 };
/** The robot's firmware version when it last reported that it was installing. */
let replaced = "";

/** Asks the robot for the progress of its upgrade and stores it. */
export async function pollUpgrade() {
  const { accid } = robotNow();
  const isOtherRobot = () => robotNow().accid !== accid;
  try {
    const state = await getUpgradeStatus();
    unanswered = 0;
    if (!isOtherRobot()) followUpgrade(state);
  } catch {
    unanswered++;
    const { step, setStage, resetStage } = useFirmwareUpgradeStore.getState();
    if (step < 2 || isOtherRobot()) return;
    // The upgrade covers the screen. Uncover it, so that the user can reconnect or reach the stop slider.
    if (unanswered >= MOST_UNANSWERED) resetStage();
    else if (step === 3) setStage(3, 96);
  }
}

export function followUpgrade({ step, process, version }: UpgradeState) {
  const upgrade = useFirmwareUpgradeStore.getState();
  const progress = typeof process === "number" ? process : 0;
  // Compared with `performance.now()`: the time of day may jump when the tablet is back on the internet.
  const mark = upgrade.installDisplayReadyAt;
  const isStandingStill = !isNews(`${step} ${progress}`);

  if (step === 1) {
    const downloaded = versionOf(version);
    if (progress === 100 && !isNewerThanRobot(downloaded)) return upgrade.resetStage();
    if (downloaded) upgrade.setPendingInstallVersion(downloaded);
    upgrade.setStage(1, progress);
  } else if (!step) {
    const isStarting = upgrade.isRequestingDownload || (mark && performance.now() < mark + IDLE_AFTER_MARK);
    if (isStarting) return;
    if (upgrade.step >= 2) verifyInstallation(upgrade.pendingInstallVersion, replaced);
    replaced = "";
    upgrade.resetStage();
  } else if (isStandingStill) {
    upgrade.resetStage();
  } else if (step === 2) {
    replaced = robotNow().version;
    if (mark && performance.now() < mark) return;
    upgrade.setInstallDisplayReadyAt(null);
    if (progress === 100) upgrade.setStage(3, 70);
    else upgrade.setStage(2, progress);
  }
}

/** Whether the robot's reports have changed within the last ten minutes. */
function isNews(text: string) {
  const now = performance.now();
  if (text !== lastNews.text) lastNews = { text, time: now };
  return now - lastNews.time < LONGEST_STANDSTILL;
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
