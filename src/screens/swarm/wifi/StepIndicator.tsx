import Check from "lucide-react-native/icons/check";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";

type StepIndicatorProps = {
  steps: string[];
  /** The first step is 0. */
  currentStep: number;
};

export function StepIndicator({ steps, currentStep }: StepIndicatorProps) {
  const styles = useStyles();
  return (
    <View style={styles.steps}>
      {steps.map((label, i) => {
        const isReached = i <= currentStep;
        const isDone = i < currentStep;
        return (
          <View key={label} style={styles.step} aria-current={i === currentStep ? "step" : undefined}>
            <View style={styles.marks}>
              <View style={[styles.line, isReached && styles.lit, i === 0 && styles.none]} />
              <View style={[styles.badge, isReached && styles.lit]}>
                {isDone ? (
                  <Icon of={Check} size={18} color={colors.background} />
                ) : (
                  <Text style={[styles.number, isReached && styles.dark]}>{i + 1}</Text>
                )}
              </View>
              <View style={[styles.line, isDone && styles.lit, i === steps.length - 1 && styles.none]} />
            </View>
            <Text style={[styles.label, i === currentStep && styles.current]}>{label}</Text>
          </View>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  steps: { ...at(160, 96, 960, 76), flexDirection: "row" },
  step: { flex: 1, alignItems: "center", gap: 10 },
  marks: { ...inRow, alignSelf: "stretch", marginHorizontal: -1, gap: 12 },
  line: { flex: 1, height: 2, backgroundColor: colors.surface },
  none: { opacity: 0 },
  lit: { backgroundColor: colors.text },
  badge: { ...centered, square: 36, borderRadius: 18, backgroundColor: colors.surface },
  number: { fontSize: 18, lineHeight: 26, fontWeight: "600", color: colors.muted },
  dark: { color: colors.background },
  label: { fontSize: 18, lineHeight: 26, color: colors.muted },
  current: { fontWeight: "500", color: colors.text },
});
