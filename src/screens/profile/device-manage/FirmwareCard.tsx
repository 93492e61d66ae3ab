import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { useFirmwareUpgrade } from "@/robot-link/firmware/useFirmwareUpgrade";
import { useTranslation } from "@/texts";

import { DetailCard, DetailRow } from "./DetailCard";
import { DownloadProgress } from "./DownloadProgress";
import { ReleaseNotes } from "./ReleaseNotes";

type FirmwareCardProps = {
  isConnected: boolean;
  versionInCloud?: string;
};

/** The robot's firmware. Only the connected robot can be upgraded. */
export function FirmwareCard({ isConnected, versionInCloud }: FirmwareCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { currentVersion, latestVersion = "", description, isOutdated } = useFirmwareUpgrade();
  const version = isConnected ? currentVersion : versionInCloud;
  return (
    <DetailCard>
      <DetailRow label={t("profile.deviceManage.firmwareVersion")} value={version || "—"} />
      {isConnected && isOutdated && (
        <View style={styles.upgrade}>
          <DetailRow label={t("profile.deviceManage.latestVersion")} value={latestVersion} />
          {!!description && <ReleaseNotes text={description} />}
          <View style={styles.progress}>
            <DownloadProgress />
          </View>
        </View>
      )}
    </DetailCard>
  );
}

const useStyles = designStyles({
  upgrade: { paddingBottom: 24 },
  progress: { marginTop: 16 },
});
