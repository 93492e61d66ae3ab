import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

/** Explains the two speed modes. The name of each mode ends at the first colon. */
export function SpeedHelp() {
  const styles = useStyles();
  const { t } = useTranslation();
  const texts = [t("common.components.virtualJoystick.helpGear"), t("common.components.virtualJoystick.helpFixed")];
  return (
    <View style={styles.body}>
      {texts.map((text) => {
        const end = text.search(/[:：]/) + 1 || text.length;
        return (
          <View key={text}>
            <Text style={[styles.text, styles.head]}>{text.slice(0, end)}</Text>
            <Text style={styles.text}>{text.slice(end).trimStart()}</Text>
          </View>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  body: { width: 422, gap: 28 },
  text: { fontSize: 20, lineHeight: 28, color: colors.body },
  head: { color: colors.text },
});
