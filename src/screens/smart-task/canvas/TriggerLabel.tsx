import { LinearGradient } from "expo-linear-gradient";
import Zap from "lucide-react-native/icons/zap";
import { StyleSheet, Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

/** Marks the first card as the trigger. The lower half of this label covers the card's upper edge. */
export function TriggerLabel() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.label}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.pill} />
      <Icon of={Zap} size={16} color={colors.eventMark} />
      <Text style={styles.text}>{t("smartTask.canvas.trigger")}</Text>
    </View>
  );
}

const useStyles = designStyles({
  label: {
    ...inRow,
    zIndex: 1,
    height: 32,
    gap: 6,
    marginBottom: -16,
    paddingLeft: 10,
    paddingRight: 14,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colors.pressed,
    overflow: "hidden",
  },
  text: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.text },
});
