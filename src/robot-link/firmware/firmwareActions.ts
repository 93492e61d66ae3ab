import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { mayMove } from "../linkEnd";
import { isLimp, robotNow } from "../useRobotStore";
import { download, install } from "./updateService";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** `blockedMessage` says why nothing was asked of the robot. */
type InstallResult = { ok: boolean; blockedMessage?: string };

const LEAST_BATTERY = 30;
/** The robot needs a moment until it reports the installation. */
export const INSTALL_DISPLAY_DELAY = 5_000;

/** Has the robot fetch the newest package; tells whether it has begun. */
export async function requestDownload() {
  const upgrade = useFirmwareUpgradeStore.getState();
  if (upgrade.isRequestingDownload) return false;
  const { downloadUrl, version } = upgrade.latestPackage ?? {};
  if (!downloadUrl) {
    toastApi.error(i18n.t("common.firmwareUpgrade.noDownloadUrl"));
    return false;
  }
  upgrade.setIsRequestingDownload(true);
  upgrade.setPendingInstallVersion(version ?? null);
  upgrade.setStage(1, 0);
  try {
    await download(downloadUrl);
    toastApi.success(i18n.t("common.firmwareUpgrade.downloadStarted"));
    return true;
  } catch {
    upgrade.resetStage();
    toastApi.error(i18n.t("common.firmwareUpgrade.downloadRequestFailed"));
    return false;
  } finally {
    upgrade.setIsRequestingDownload(false);
  }
}

/** Has the robot install what it has downloaded, if it has the power for it and is at rest. */
export async function requestInstall(): Promise<InstallResult> {
  const robot = robotNow();
  const { battery, batChg } = robot;
  // Nothing is known of it while the link is lost: whoever answers by then may be another robot, in the middle of a walk.
  const hasPower = battery !== "" && (Number(battery) >= LEAST_BATTERY || batChg === "ON");
  if (!hasPower) return { ok: false, blockedMessage: i18n.t("common.firmwareUpgrade.installLowBattery") };
  // One that lies may be about to stand up.
  if (!isLimp(robot) || mayMove()) {
    return { ok: false, blockedMessage: i18n.t("common.firmwareUpgrade.installNeedSafeState") };
  }
  try {
    await install();
  } catch {
    toastApi.error(i18n.t("common.firmwareUpgrade.installRequestFailed"));
    return { ok: false };
  }
  showInstallationSoon();
  toastApi.success(i18n.t("common.firmwareUpgrade.installStarted"));
  return { ok: true };
}

/** One for the whole app: who asked may be gone by then. */
let displayTimer: ReturnType<typeof setTimeout>;

function showInstallationSoon() {
  const { getState } = useFirmwareUpgradeStore;
  const mark = performance.now() + INSTALL_DISPLAY_DELAY;
  clearTimeout(displayTimer);
  getState().setInstallDisplayReadyAt(mark);
  displayTimer = setTimeout(() => {
    if (getState().installDisplayReadyAt === mark) getState().setStage(2, 0);
  }, INSTALL_DISPLAY_DELAY);
}
