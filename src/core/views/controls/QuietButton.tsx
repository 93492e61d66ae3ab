import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { LargeButton, type LargeButtonProps } from "./LargeButton";

/** The secondary button beside a `MainButton`. */
export function QuietButton({ style, color = colors.text, ...button }: LargeButtonProps & { color?: string }) {
  const styles = useStyles();
  return <LargeButton {...button} style={[styles.edge, style]} color={color} gradient={gradients.pill} />;
}

const useStyles = designStyles({ edge: { borderWidth: 1, borderColor: colors.control } });
