import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { pause, useFlow } from "@/core/flow";
import { useConfirm } from "@/core/overlays/useConfirm";
import { MainButton } from "@/core/views/controls/MainButton";
import { ProgressBar } from "@/core/views/waiting/ProgressBar";
import { INSTALL_DISPLAY_DELAY_MS } from "@/robot-link/firmware/followUpgrade";
import { useFirmwareUpgrade } from "@/robot-link/firmware/useFirmwareUpgrade";
import { useTranslation } from "@/texts";

/** The button for the next step of a firmware upgrade, or the progress of the download. */
export function DownloadProgress() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const { step, progress, isRequestingDownload, requestDownload, requestInstall } = useFirmwareUpgrade();
  const installing = useFlow(async (step) => {
    const { ok, blockedMessage } = await step(requestInstall());
    if (blockedMessage) void confirm({ content: blockedMessage, showCancel: false, confirmText: t("common.confirm") });
    // Keeps the button busy until the app shows the installation, so that the user does not request it twice.
    if (ok) await step(pause(INSTALL_DISPLAY_DELAY_MS));
  });
  if (step === 0) {
    const label = t(`common.firmwareUpgrade.${isRequestingDownload ? "downloadRequesting" : "downloadNow"}`);
    return <MainButton isSmall label={label} isBusy={isRequestingDownload} onPress={requestDownload} />;
  }
  if (step !== 1) return null;
  return progress === 100 ? (
    <>
      <MainButton
        isSmall
        label={t("profile.deviceManage.installNow")}
        isBusy={installing.isRunning}
        movesRobot
        onPress={installing.run}
      />
      {confirmDialog}
    </>
  ) : (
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
