import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useLocaleStore, useTranslation } from "@/texts";

type StoppedDialogProps = { isOpen: boolean; onClose: () => void; onRestart?: () => void; level?: number };

/** Follows every emergency stop: what to look at before the robot stands up again. */
export function StoppedDialog({ isOpen, onClose, onRestart, level }: StoppedDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isEnglish = useLocaleStore(({ locale }) => locale === "en");
  const restart = () => {
    onClose();
    onRestart?.();
  };
  return (
    <ConfirmDialog
      isOpen={isOpen}
      level={level}
      width={isEnglish ? 600 : 470}
      height={isEnglish ? 350 : 310}
      title={t("common.components.emergencyStopSlider.stoppedTitle")}
      confirmText={t("common.components.emergencyStopSlider.releaseAndRestart")}
      onCancel={onClose}
      onConfirm={restart}
    >
      <Text style={styles.content}>{t("common.components.emergencyStopSlider.stoppedContent")}</Text>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  content: { marginHorizontal: 24, fontSize: 20, lineHeight: 32, color: colors.muted },
});
