import Cpu from "lucide-react-native/icons/cpu";

import { useTranslation } from "@/texts";

import type { UpgradeStep } from "../firmware/useFirmwareUpgradeStore";
import { formatFirmwareVersionForDisplay } from "./formatFirmwareVersionForDisplay";
import { StatusLine, StatusLink, StatusRow, StatusValue } from "./StatusRow";

export type FirmwareRowProps = {
  isConnected: boolean;
  firmwareVersion: string;
  /** Being downloaded, or ready to install. */
  pendingInstallVersion?: string | null;
  hasFirmwareUpdate?: boolean;
  upgradeStep?: UpgradeStep;
  /** Per cent of the step. */
  upgradeProgress?: number;
  onUpgrade: () => void;
  onInstallFirmware: () => void;
};

export function FirmwareRow({
  isConnected,
  firmwareVersion,
  pendingInstallVersion,
  hasFirmwareUpdate = false,
  upgradeStep = 0,
  upgradeProgress = 0,
  onUpgrade,
  onInstallFirmware,
}: FirmwareRowProps) {
  const { t } = useTranslation();
  const isDownload = isConnected && upgradeStep === 1;
  const isDownloaded = isDownload && upgradeProgress >= 100;
  const version = formatFirmwareVersionForDisplay(pendingInstallVersion?.trim() ?? "") || "--";
  const progress = Math.round(upgradeProgress);
  return (
    <StatusRow icon={Cpu} label={t("common.components.robotStatusModal.firmwareLabel")}>
      <StatusLine>
        <StatusValue>{isConnected ? firmwareVersion.trim() || "--" : "-"}</StatusValue>
        {isConnected && hasFirmwareUpdate && upgradeStep === 0 && (
          <StatusLink label={t("common.components.robotStatusModal.upgrade")} onPress={onUpgrade} />
        )}
      </StatusLine>
      {isDownload && !isDownloaded && (
        <StatusLine>
          <StatusValue>{t("common.components.robotStatusModal.downloading", { version, progress })}</StatusValue>
        </StatusLine>
      )}
      {isDownloaded && (
        <StatusLine>
          <StatusValue>{version}</StatusValue>
          <StatusLink label={t("common.components.robotStatusModal.installFirmware")} onPress={onInstallFirmware} />
        </StatusLine>
      )}
    </StatusRow>
  );
}
