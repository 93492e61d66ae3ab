import { LinearGradient } from "expo-linear-gradient";
import type { ComponentProps } from "react";
import { StyleSheet, Text } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";

type TeachButtonProps = Omit<ComponentProps<typeof Touchable>, "children" | "style"> & {
  icon: Drawing;
  label: string;
  /** The light one: the next step. */
  isMain?: boolean;
  /** For the top of the screen. */
  isSmall?: boolean;
  /** Waits for the robot, and takes no press. */
  isBusy?: boolean;
  color?: string;
};

export function TeachButton({
  icon,
  label,
  isMain = false,
  isSmall = false,
  isBusy = false,
  color = isMain ? colors.ground : colors.text,
  disabled = false,
  ...touchable
}: TeachButtonProps) {
  const styles = useStyles();
  return (
    <Touchable
      {...touchable}
      disabled={disabled || isBusy}
      aria-busy={isBusy}
      style={[styles.button, isSmall && styles.small, disabled && styles.disabled]}
    >
      <LinearGradient
        style={StyleSheet.absoluteFill}
        colors={isMain ? gradients.main : [colors.control, colors.raised]}
      />
      {isBusy ? <LoadingImage style={styles.busy} /> : <Icon of={icon} size={24} color={color} />}
      <Text style={[styles.label, isSmall && styles.smallLabel, { color }]}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: {
    minWidth: 190,
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    borderRadius: 12,
    overflow: "hidden",
  },
  small: { minWidth: 0, height: 40, paddingHorizontal: 24 },
  disabled: { opacity: 0.5 },
  busy: { square: 24 },
  label: { fontSize: 22, lineHeight: 30, fontWeight: "500" },
  smallLabel: { fontSize: 20, lineHeight: 28 },
});
