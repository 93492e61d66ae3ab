import { LinearGradient } from "expo-linear-gradient";
import type { ComponentProps, ReactNode } from "react";
import { ActivityIndicator, StyleSheet, Text, type TextStyle } from "react-native";

import { designStyles, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

export type LargeButtonProps = Omit<ComponentProps<typeof Touchable>, "children"> & {
  label: string;
  icon?: Drawing;
  /** Shows a spinner before the label and ignores presses. */
  isBusy?: boolean;
  /** Makes the button lower, for use inside cards. */
  isSmall?: boolean;
};
type Look = {
  color: string;
  gradient: readonly [string, string];
  labelStyle?: TextStyle | false;
  spinner?: ReactNode;
};

export function LargeButton({
  label,
  icon,
  isBusy = false,
  isSmall = false,
  disabled = false,
  color,
  gradient,
  labelStyle,
  spinner = <ActivityIndicator size="small" color={color} />,
  style,
  ...touchable
}: LargeButtonProps & Look) {
  const styles = useStyles();
  return (
    <Touchable
      {...touchable}
      disabled={disabled || isBusy}
      aria-busy={isBusy}
      style={[styles.button, isSmall && styles.small, disabled && styles.disabled, style]}
    >
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradient} />
      {isBusy && spinner}
      {icon && !isBusy && <Icon of={icon} size={24} color={color} />}
      <Text style={[styles.label, isSmall && styles.smallLabel, labelStyle, { color }]}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: {
    ...inRow,
    height: 60,
    justifyContent: "center",
    gap: 12,
    paddingHorizontal: 32,
    borderRadius: 30,
    overflow: "hidden",
  },
  small: { height: 48, paddingHorizontal: 28, borderRadius: 24 },
  disabled: { opacity: 0.5 },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500" },
  smallLabel: { fontSize: 18, lineHeight: 26 },
});
