import ChevronRight from "lucide-react-native/icons/chevron-right";
import { type StyleProp, Text, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

export function SkipLink({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable style={[styles.link, style]} hitSlop={12} onPress={onPress}>
      <Text style={styles.text}>{t("device.joystick.skip")}</Text>
      <Icon of={ChevronRight} size={20} color={colors.muted} />
    </Touchable>
  );
}

const useStyles = designStyles({
  link: { flexDirection: "row", alignItems: "center", justifyContent: "center", gap: 4 },
  text: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.muted },
});
