import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import type { LargeButtonProps } from "@/core/views/controls/LargeButton";
import { QuietButton } from "@/core/views/controls/QuietButton";

type FootButtonProps = Pick<LargeButtonProps, "label" | "onPress"> & { isDimmed?: boolean };

/** Stands at the foot of a page of rows, and takes something away. */
export function FootButton({ isDimmed = false, ...button }: FootButtonProps) {
  const styles = useStyles();
  return (
    <QuietButton {...button} style={[styles.button, isDimmed && styles.dimmed]} hitSlop={12} color={colors.stop} />
  );
}

const useStyles = designStyles({
  button: { position: "absolute", left: 24, right: 24, bottom: 24 },
  dimmed: { opacity: 0.5 },
});
