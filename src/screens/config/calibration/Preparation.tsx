import { LinearGradient } from "expo-linear-gradient";
import CircleQuestionMark from "lucide-react-native/icons/circle-question-mark";
import { type ComponentProps, useState } from "react";
import { Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useIsWordy, useTranslation } from "@/texts";

import { CalibrationInfo } from "./CalibrationInfo";

/** What must be ready before the robot moves its joints, and what that is good for. */
export function Preparation({ style }: Pick<ComponentProps<typeof View>, "style">) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const [isInfoOpen, setIsInfoOpen] = useState(false);
  return (
    <View style={[styles.column, style]}>
      <LinearGradient style={[styles.card, !isWordy && styles.lowCard]} colors={gradients.card}>
        <Text style={styles.title}>{t("common.components.robotCalibration.preparationTitle")}</Text>
        {(["preparationStepStore", "preparationStepSafe"] as const).map((tip, i) => (
          <View key={tip} style={styles.tip}>
            <Text style={styles.number}>{i + 1}.</Text>
            <Text style={styles.text}>{t(`common.components.robotCalibration.${tip}`)}</Text>
          </View>
        ))}
      </LinearGradient>
      <Touchable style={styles.link} hitSlop={12} onPress={() => setIsInfoOpen(true)}>
        <Icon of={CircleQuestionMark} size={20} color={colors.warm} />
        <Text style={styles.linkLabel}>{t("common.components.robotCalibration.infoLink")}</Text>
      </Touchable>
      <CalibrationInfo isOpen={isInfoOpen} onClose={() => setIsInfoOpen(false)} />
    </View>
  );
}

const useStyles = designStyles({
  column: { alignItems: "flex-start", justifyContent: "center", gap: 20 },
  card: {
    width: 350,
    height: 248,
    justifyContent: "center",
    gap: 12,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: colors.edge,
  },
  lowCard: { height: 208 },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.warm },
  tip: { flexDirection: "row", gap: 8 },
  number: {
    width: 18,
    fontSize: 18,
    lineHeight: 24,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  text: { flex: 1, fontSize: 18, lineHeight: 24, color: colors.body },
  link: { flexDirection: "row", alignItems: "center", gap: 8, paddingLeft: 4 },
  linkLabel: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.warm },
});
