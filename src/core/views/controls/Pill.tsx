import { LinearGradient } from "expo-linear-gradient";
import type { ComponentProps } from "react";
import { StyleSheet, Text } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type PillProps = ComponentProps<typeof Touchable> & { icon?: Drawing; label?: string; color?: string };

/** The small round-ended button of top bars. Its children are shown before the label. */
export function Pill({ icon, label, color, style, children, ...touchable }: PillProps) {
  const styles = useStyles();
  color ??= touchable.disabled ? colors.muted : colors.text;
  return (
    <Touchable {...touchable} style={[styles.pill, style]}>
      <LinearGradient style={[StyleSheet.absoluteFill, styles.surface]} colors={gradients.pill} />
      {icon && <Icon of={icon} size={24} color={color} />}
      {children}
      {!!label && <Text style={[styles.label, { color }]}>{label}</Text>}
    </Touchable>
  );
}

const useStyles = designStyles({
  pill: {
    ...inRow,
    height: 48,
    justifyContent: "center",
    gap: 10,
    paddingHorizontal: 18,
    borderWidth: 1,
    borderRadius: 24,
    borderColor: colors.control,
  },
  // The background is rounded by itself: clipping the pill would also clip its enlarged touch area.
  surface: { borderRadius: 23 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500" },
});
