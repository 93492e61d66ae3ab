import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { ProgressBar } from "@/core/views/waiting/ProgressBar";
import type { UpgradeStep } from "@/robot-link/firmware/useFirmwareUpgradeStore";
import { useTranslation } from "@/texts";

type DownloadProgressProps = {
  step: UpgradeStep;
  /** Per cent of the step. */
  progress: number;
  isDownloading?: boolean;
  isInstalling?: boolean;
  onDownload: () => void;
  onInstall: () => void;
};

/** The next step of a firmware upgrade, or how far it is. */
export function DownloadProgress({
  step,
  progress,
  isDownloading = false,
  isInstalling = false,
  onDownload,
  onInstall,
}: DownloadProgressProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  if (step === 0) {
    const label = t(`profile.deviceManage.${isDownloading ? "downloadRequesting" : "downloadNow"}`);
    return <MainButton isSmall label={label} isBusy={isDownloading} onPress={onDownload} />;
  }
  if (step !== 1) return null;
  if (progress === 100) {
    const label = t("profile.deviceManage.installNow");
    return <MainButton isSmall label={label} isBusy={isInstalling} setsMoving onPress={onInstall} />;
  }
  return (
    <View style={styles.download}>
      <Text style={styles.label}>{t("profile.deviceManage.downloading")}</Text>
      <ProgressBar progress={progress} />
    </View>
  );
}

const useStyles = designStyles({
  download: { gap: 4 },
  label: { fontSize: 18, lineHeight: 26, color: colors.text },
});
