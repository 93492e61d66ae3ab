import { LinearGradient } from "expo-linear-gradient";
import type { ComponentProps } from "react";
import { ActivityIndicator, StyleSheet, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type MapButtonProps = Omit<ComponentProps<typeof Touchable>, "children"> & {
  label: string;
  icon?: Drawing;
  /** The step that the screen is there for. */
  isRed?: boolean;
  /** A spinner stands before the label, and nothing can be pressed. */
  isBusy?: boolean;
  color?: string;
};

/** One of the buttons below a map. */
export function MapButton({
  label,
  icon,
  isRed = false,
  isBusy = false,
  disabled = false,
  color = isRed ? "#FFFFFF" : colors.text,
  style,
  ...touchable
}: MapButtonProps) {
  const styles = useStyles();
  return (
    <Touchable
      {...touchable}
      disabled={disabled || isBusy}
      aria-busy={isBusy}
      style={[styles.button, isRed && styles.red, disabled && styles.disabled, style]}
    >
      <LinearGradient
        style={StyleSheet.absoluteFill}
        colors={isRed ? ["#DB3F2A", "#C93522"] : ["#1D2028", "#12141A"]}
      />
      {isBusy && <ActivityIndicator size="small" color={color} />}
      {icon && <Icon of={icon} size={24} color={color} />}
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: {
    width: 180,
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: colors.control,
    overflow: "hidden",
  },
  red: { borderColor: "#F5F5F52E" },
  disabled: { opacity: 0.5 },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "600" },
});
