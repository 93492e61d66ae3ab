import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { Lines } from "@/core/views/Lines";
import { useIsWordy, useTranslation } from "@/texts";

type CalibrationInfoProps = { isOpen: boolean; onClose: () => void };

/** What a calibration is, and when it is needed. */
export function CalibrationInfo({ isOpen, onClose }: CalibrationInfoProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  return (
    <ConfirmDialog
      isOpen={isOpen}
      width={560}
      height={isWordy ? 520 : 482}
      title={t("common.components.robotCalibration.infoTitle")}
      showCancel={false}
      confirmText={t("common.close")}
      confirmTextColor={colors.muted}
      onConfirm={onClose}
      onClose={onClose}
    >
      <View style={styles.body}>
        {(["whatIsCalibration", "whenCalibration"] as const).map((part) => (
          <View key={part} style={styles.part}>
            <Text style={styles.heading}>{t(`common.components.robotCalibration.${part}Title`)}</Text>
            <Lines style={styles.text}>{t(`common.components.robotCalibration.${part}Content`)}</Lines>
          </View>
        ))}
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { alignSelf: "stretch", gap: 24, paddingHorizontal: 12 },
  part: { gap: 8 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  text: { fontSize: 18, lineHeight: 28, color: colors.body },
});
