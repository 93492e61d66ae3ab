import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LargeButton, type LargeButtonProps } from "@/core/views/controls/LargeButton";

type MapButtonProps = LargeButtonProps & {
  /** Makes the button red, for the main action of a screen. */
  isRed?: boolean;
  color?: string;
};

/** One of the buttons below a map. */
export function MapButton({
  isRed = false,
  color = isRed ? "#FFFFFF" : colors.text,
  style,
  ...button
}: MapButtonProps) {
  const styles = useStyles();
  return (
    <LargeButton
      {...button}
      color={color}
      gradient={isRed ? ["#DB3F2A", "#C93522"] : ["#1D2028", "#12141A"]}
      labelStyle={styles.label}
      style={[styles.button, isRed && styles.red, style]}
    />
  );
}

const useStyles = designStyles({
  button: {
    width: 180,
    gap: 10,
    paddingHorizontal: 0,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: colors.control,
  },
  red: { borderColor: "#F5F5F52E" },
  label: { fontWeight: "600" },
});
