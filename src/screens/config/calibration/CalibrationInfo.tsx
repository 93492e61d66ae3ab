import CircleQuestionMark from "lucide-react-native/icons/circle-question-mark";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Lines } from "@/core/views/Lines";
import { Touchable } from "@/core/views/Touchable";
import { useIsWordy, useTranslation } from "@/texts";

import { InfoDialog } from "@/core/overlays/InfoDialog";

/** Leads to what a calibration is, and when it is needed. */
export function CalibrationInfo() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Touchable style={styles.link} hitSlop={12} onPress={() => setIsOpen(true)}>
        <Icon of={CircleQuestionMark} size={20} color={colors.warm} />
        <Text style={styles.linkLabel}>{t("common.components.robotCalibration.infoLink")}</Text>
      </Touchable>
      <InfoDialog
        isOpen={isOpen}
        width={560}
        height={isWordy ? 520 : 482}
        title={t("common.components.robotCalibration.infoTitle")}
        onClose={() => setIsOpen(false)}
      >
        {(["whatIsCalibration", "whenCalibration"] as const).map((part) => (
          <View key={part} style={styles.part}>
            <Text style={styles.heading}>{t(`common.components.robotCalibration.${part}Title`)}</Text>
            <Lines style={styles.text}>{t(`common.components.robotCalibration.${part}Content`)}</Lines>
          </View>
        ))}
      </InfoDialog>
    </>
  );
}

const useStyles = designStyles({
  link: { flexDirection: "row", alignItems: "center", gap: 8, paddingLeft: 4 },
  linkLabel: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.warm },
  part: { gap: 8 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  text: { fontSize: 18, lineHeight: 28, color: colors.body },
});
