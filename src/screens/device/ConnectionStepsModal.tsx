import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useIsWordy, useTranslation } from "@/texts";

import { NumberBadge } from "./NumberBadge";

/** The last one is where the steps lead. */
const steps = [1, 2, 3, 4] as const;

export function ConnectionStepsModal({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  return (
    <ConfirmDialog
      isOpen={isOpen}
      title={t("device.connection.stepsTitle")}
      width={720}
      showCancel={false}
      confirmText={t("common.close")}
      onConfirm={onClose}
      onClose={onClose}
    >
      <View style={[styles.steps, isWordy && styles.closer]}>
        {steps.map((step) => (
          <View key={step} style={styles.step}>
            {step === 4 ? <View style={styles.noBadge} /> : <NumberBadge number={step} />}
            <View style={styles.texts}>
              <Text style={styles.title}>{t(`device.connection.steps.step${step}Title`)}</Text>
              <Text style={styles.description}>{t(`device.connection.steps.step${step}Desc`)}</Text>
            </View>
          </View>
        ))}
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  steps: { alignSelf: "stretch", padding: 24, gap: 32, borderRadius: 12, backgroundColor: colors.well },
  closer: { gap: 16 },
  step: { flexDirection: "row", gap: 16 },
  noBadge: { width: 32 },
  texts: { flex: 1, gap: 4 },
  title: { fontSize: 20, lineHeight: 32, fontWeight: "500", color: colors.text },
  description: { fontSize: 16, lineHeight: 24, color: colors.body },
});
