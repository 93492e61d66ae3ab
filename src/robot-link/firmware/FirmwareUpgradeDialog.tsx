import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { cleanReleaseNotes } from "./cleanReleaseNotes";
import { useFirmwareUpgrade } from "./useFirmwareUpgrade";

type FirmwareUpgradeDialogProps = {
  isOpen: boolean;
  /** The download was requested in this dialog, which closes soon. */
  isBusy: boolean;
  onClose: () => void;
  onDownload: () => void;
};

/** Offers the newest firmware for download. */
export function FirmwareUpgradeDialog({ isOpen, isBusy, onClose, onDownload }: FirmwareUpgradeDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { latestVersion, description, isRequestingDownload } = useFirmwareUpgrade();
  const isRequesting = isBusy || isRequestingDownload;
  return (
    <ConfirmDialog
      isOpen={isOpen}
      width={480}
      height={460}
      title={t("common.components.firmwareUpgradeDialog.title")}
      cancelText={t("common.later")}
      confirmText={t(`common.firmwareUpgrade.${isRequesting ? "downloadRequesting" : "downloadNow"}`)}
      confirmLoading={isRequesting}
      onCancel={onClose}
      onConfirm={onDownload}
      onClose={onClose}
    >
      <View style={styles.body}>
        <View style={styles.version}>
          <Text style={styles.label}>{t("common.components.firmwareUpgradeDialog.latestVersion")}</Text>
          <Text style={styles.value}>{latestVersion || "--"}</Text>
        </View>
        <ScrollView style={styles.notes} contentContainerStyle={styles.page} nestedScrollEnabled persistentScrollbar>
          <Text style={styles.text}>
            {cleanReleaseNotes(description) || t("common.components.firmwareUpgradeDialog.noDescription")}
          </Text>
        </ScrollView>
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { width: 408, gap: 16 },
  version: { ...inRow, gap: 8 },
  label: { fontSize: 20, lineHeight: 28, color: colors.body },
  value: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  notes: { flexGrow: 0, maxHeight: 204, borderRadius: 12, backgroundColor: colors.raised },
  page: { padding: 16 },
  text: { fontSize: 18, lineHeight: 26, color: colors.text },
});
