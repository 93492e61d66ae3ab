import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LargeButton, type LargeButtonProps } from "@/core/views/controls/LargeButton";

type FootButtonProps = Pick<LargeButtonProps, "label" | "onPress"> & { isDimmed?: boolean };

/** Stands at the foot of a page of rows, and takes something away. */
export function FootButton({ isDimmed = false, ...button }: FootButtonProps) {
  const styles = useStyles();
  const style = [styles.button, isDimmed && styles.dimmed];
  return <LargeButton {...button} style={style} hitSlop={12} color={colors.stop} gradient={gradients.pill} />;
}

const useStyles = designStyles({
  button: { position: "absolute", left: 24, right: 24, bottom: 24, borderWidth: 1, borderColor: colors.edge },
  dimmed: { opacity: 0.5 },
});
