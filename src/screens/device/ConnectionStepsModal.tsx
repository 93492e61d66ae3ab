import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { useHasLongWords, useTranslation } from "@/texts";

import { NumberBadge } from "./NumberBadge";

/** The three steps of adding a robot. The fourth entry is the result, so it has no number. */
export function ConnectionStepsModal(dialog: { isOpen: boolean; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  return (
    <SimpleAlert {...dialog} width={720} title={t("device.connection.stepsTitle")}>
      <View style={hasLongWords ? styles.closer : styles.steps}>
        {([1, 2, 3, 4] as const).map((step) => (
          <View key={step} style={styles.step}>
            {step === 4 ? <View style={styles.noBadge} /> : <NumberBadge number={step} />}
            <View style={styles.texts}>
              <Text style={styles.title}>{t(`device.connection.steps.step${step}Title`)}</Text>
              <Text style={styles.description}>{t(`device.connection.steps.step${step}Desc`)}</Text>
            </View>
          </View>
        ))}
      </View>
    </SimpleAlert>
  );
}

const useStyles = designStyles({
  steps: { gap: 32 },
  closer: { gap: 16 },
  step: { flexDirection: "row", gap: 16 },
  noBadge: { width: 32 },
  texts: { flex: 1, gap: 4 },
  title: { fontSize: 20, lineHeight: 32, fontWeight: "500", color: colors.text },
  description: { fontSize: 18, lineHeight: 26, color: colors.body },
});
