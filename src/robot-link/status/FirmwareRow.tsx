import Cpu from "lucide-react-native/icons/cpu";

import { useEnvStore } from "@/core/buildSwitches";
import { useTranslation } from "@/texts";

import { useFirmwareUpgrade } from "../firmware/useFirmwareUpgrade";
import { useRobotStore } from "../useRobotStore";
import { formatFirmwareVersionForDisplay } from "./formatFirmwareVersionForDisplay";
import { StatusLine, StatusLink, StatusRow, StatusValue } from "./StatusRow";

type FirmwareRowProps = { onUpgrade: () => void; onInstallFirmware: () => void };

/** The version of the connected robot's firmware, the progress of a download, and the buttons for the next step. */
export function FirmwareRow({ onUpgrade, onInstallFirmware }: FirmwareRowProps) {
  const { t } = useTranslation();
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isSim = useEnvStore((state) => state.isSim);
  const { currentVersion, pendingInstallVersion, isOutdated, step, progress } = useFirmwareUpgrade();
  const isDownload = isConnected && step === 1;
  const isDownloaded = isDownload && progress >= 100;
  const version = formatFirmwareVersionForDisplay(pendingInstallVersion?.trim() ?? "") || "--";
  return (
    <StatusRow icon={Cpu} label={t("common.components.robotStatusModal.firmwareLabel")}>
      <StatusLine>
        <StatusValue>{isConnected ? currentVersion.trim() || "--" : "-"}</StatusValue>
        {isConnected && isOutdated && !isSim && step === 0 && (
          <StatusLink label={t("common.components.robotStatusModal.upgrade")} onPress={onUpgrade} />
        )}
      </StatusLine>
      {isDownload && !isDownloaded && (
        <StatusLine>
          <StatusValue>
            {t("common.components.robotStatusModal.downloading", { version, progress: Math.round(progress) })}
          </StatusValue>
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
