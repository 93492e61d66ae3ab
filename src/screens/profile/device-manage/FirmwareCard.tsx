import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { useQuestion } from "@/core/overlays/useQuestion";
import { useFirmwareUpgrade } from "@/robot-link/firmware/useFirmwareUpgrade";
import { useTranslation } from "@/texts";

import { DetailCard, DetailRow } from "./DetailCard";
import { DownloadProgress } from "./DownloadProgress";
import { ReleaseNotes } from "./ReleaseNotes";

type FirmwareCardProps = {
  isConnected: boolean;
  /** What the registry knows. */
  registered?: string;
};

/** The robot's firmware; only the connected robot can be upgraded. */
export function FirmwareCard({ isConnected, registered }: FirmwareCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { ask, question } = useQuestion();
  const firmware = useFirmwareUpgrade();
  const { latestVersion = "", description = "" } = firmware;
  const version = isConnected ? firmware.currentVersion : registered;

  const installing = useFlow(async (step) => {
    const { blockedMessage } = await step(firmware.requestInstall());
    if (blockedMessage) void ask({ content: blockedMessage, showCancel: false, confirmText: t("common.confirm") });
  });
  return (
    <DetailCard>
      <DetailRow label={t("profile.deviceManage.firmwareVersion")} value={version || "—"} />
      {isConnected && firmware.isOutdated && (
        <View style={styles.upgrade}>
          <DetailRow label={t("profile.deviceManage.latestVersion")} value={latestVersion} />
          {!!description && <ReleaseNotes key={description} text={description} />}
          <View style={styles.progress}>
            <DownloadProgress
              step={firmware.step}
              progress={firmware.progress}
              isDownloading={firmware.isRequestingDownload}
              onDownload={firmware.requestDownload}
              onInstall={() => !installing.isRunning && installing.run()}
            />
          </View>
          {question}
        </View>
      )}
    </DetailCard>
  );
}

const useStyles = designStyles({
  upgrade: { paddingBottom: 24 },
  progress: { marginTop: 16 },
});
