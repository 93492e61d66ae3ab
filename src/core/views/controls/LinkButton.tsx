import type { ComponentProps } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type LinkButtonProps = Omit<ComponentProps<typeof Touchable>, "children"> & {
  label: string;
  icon?: Drawing;
  /** Behind the label. */
  endIcon?: Drawing;
  /** Of the icons, in design pixels. */
  iconSize?: number;
  /** In dialogs, where small grey text is too faint. */
  isLarge?: boolean;
  color?: string;
};

/** A bare text to press, such as a way aside from the main button: bright when it is open, grey when not. */
export function LinkButton({
  label,
  icon,
  endIcon,
  iconSize = 20,
  isLarge,
  color,
  style,
  ...touchable
}: LinkButtonProps) {
  const styles = useStyles();
  color ??= touchable.disabled ? colors.muted : colors.text;
  return (
    <Touchable hitSlop={12} {...touchable} style={[styles.link, style]}>
      {icon && <Icon of={icon} size={iconSize} color={color} />}
      <Text style={[styles.label, isLarge && styles.large, { color }]}>{label}</Text>
      {endIcon && <Icon of={endIcon} size={iconSize} color={color} />}
    </Touchable>
  );
}

const useStyles = designStyles({
  link: { flexDirection: "row", alignItems: "center", gap: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500" },
  large: { fontSize: 20, lineHeight: 28 },
});
