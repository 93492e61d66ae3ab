import CircleQuestionMark from "lucide-react-native/icons/circle-question-mark";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { Lines } from "@/core/views/Lines";
import { useHasLongWords, useTranslation } from "@/texts";

/** A link to the explanation of what a calibration is, and when it is needed. */
export function CalibrationInfo() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <LinkButton
        icon={CircleQuestionMark}
        color={colors.warm}
        label={t("common.components.robotCalibration.infoLink")}
        onPress={() => setIsOpen(true)}
      />
      <SimpleAlert
        isOpen={isOpen}
        width={560}
        height={hasLongWords ? 520 : 482}
        title={t("common.components.robotCalibration.infoTitle")}
        onClose={() => setIsOpen(false)}
      >
        {(["whatIsCalibration", "whenCalibration"] as const).map((part) => (
          <View key={part} style={styles.part}>
            <Text style={styles.heading}>{t(`common.components.robotCalibration.${part}Title`)}</Text>
            <Lines style={styles.text}>{t(`common.components.robotCalibration.${part}Content`)}</Lines>
          </View>
        ))}
      </SimpleAlert>
    </>
  );
}

const useStyles = designStyles({
  part: { gap: 8 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  text: { fontSize: 18, lineHeight: 28, color: colors.body },
});
