import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { isLimp, robotNow } from "../useRobotStore";
import { showInstallationSoon } from "./followUpgrade";
import { download, install } from "./updateService";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** `blockedMessage` tells the user why the robot was not asked to install. */
type InstallResult = { ok: boolean; blockedMessage?: string };

const LEAST_BATTERY_PERCENT = 30;

/** Asks the robot to download the newest package. Resolves to whether the download has started. */
export async function requestDownload() {
  const upgrade = useFirmwareUpgradeStore.getState();
  if (upgrade.isRequestingDownload) return false;
  const { downloadUrl, version } = upgrade.latestPackage ?? {};
  if (!downloadUrl) {
    toastApi.error(i18n.t("common.firmwareUpgrade.noDownloadUrl"));
    return false;
  }
  upgrade.setIsRequestingDownload(true);
  try {
    await download(downloadUrl);
    // These values are set only now: until the robot has accepted the request, it reports "idle", which would reset
    // them.
    upgrade.setPendingInstallVersion(version ?? null);
    upgrade.setStage(1, 0);
    toastApi.success(i18n.t("common.firmwareUpgrade.downloadStarted"));
    return true;
  } catch {
    toastApi.error(i18n.t("common.firmwareUpgrade.downloadRequestFailed"));
    return false;
  } finally {
    upgrade.setIsRequestingDownload(false);
  }
}

/** Asks the robot to install what it has downloaded, if the battery is sufficient and the robot is at rest. */
export async function requestInstall(): Promise<InstallResult> {
  const robot = robotNow();
  const { battery, batChg } = robot;
  // The battery level is "" while the link is lost. Nothing is installed then: the next robot that answers may be
  // another one, and may be walking.
  const hasPower = battery !== "" && (Number(battery) >= LEAST_BATTERY_PERCENT || batChg === "ON");
  if (!hasPower) return { ok: false, blockedMessage: i18n.t("common.firmwareUpgrade.installLowBattery") };
  if (!isLimp(robot)) {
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
