import type { ComponentProps } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type LinkButtonProps = Omit<ComponentProps<typeof Touchable>, "children"> & {
  label: string;
  icon?: Drawing;
  endIcon?: Drawing;
  /** Size of the icons, in design pixels. */
  iconSize?: number;
  /** Makes the text larger, for dialogs, where small grey text is hard to read. */
  isLarge?: boolean;
  color?: string;
};

/** A text button for a secondary action: light if it is enabled, grey if it is not. */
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
  link: { ...inRow, gap: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500" },
  large: { fontSize: 20, lineHeight: 28 },
});
