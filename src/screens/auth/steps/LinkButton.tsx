import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type LinkButtonProps = {
  label: string;
  icon?: Drawing;
  disabled?: boolean;
  /** In dialogs, where small grey text is too faint. */
  isLarge?: boolean;
  onPress: () => void;
};

/** A way aside from the main button: bright when it is open, grey when not. */
export function LinkButton({ label, icon, disabled, isLarge, onPress }: LinkButtonProps) {
  const styles = useStyles();
  const color = disabled ? colors.muted : colors.text;
  return (
    <Touchable style={styles.link} hitSlop={12} disabled={disabled} onPress={onPress}>
      {icon && <Icon of={icon} size={16} color={color} />}
      <Text style={[styles.label, isLarge && styles.large, { color }]}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  link: { flexDirection: "row", alignItems: "center", alignSelf: "flex-start", gap: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500" },
  large: { fontSize: 20, lineHeight: 28 },
});
