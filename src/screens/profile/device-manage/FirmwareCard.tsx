import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { pause, useFlow } from "@/core/flow";
import { useQuestion } from "@/core/overlays/useQuestion";
import { INSTALL_DISPLAY_DELAY } from "@/robot-link/firmware/firmwareActions";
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
    const { ok, blockedMessage } = await step(firmware.requestInstall());
    if (blockedMessage) void ask({ content: blockedMessage, showCancel: false, confirmText: t("common.confirm") });
    // The robot is not asked twice while it gets ready.
    if (ok) await step(pause(INSTALL_DISPLAY_DELAY));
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
              isInstalling={installing.isRunning}
              onInstall={installing.run}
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
