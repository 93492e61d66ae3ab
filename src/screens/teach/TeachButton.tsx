import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LargeButton, type LargeButtonProps } from "@/core/views/controls/LargeButton";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";

type TeachButtonProps = Omit<LargeButtonProps, "style"> & {
  /** Makes the button light, for the next step. */
  isMain?: boolean;
  color?: string;
};

/** A button of this screen. The small version is for the top of the screen. */
export function TeachButton({
  isMain = false,
  isSmall = false,
  color = isMain ? colors.background : colors.text,
  ...button
}: TeachButtonProps) {
  const styles = useStyles();
  return (
    <LargeButton
      {...button}
      color={color}
      gradient={isMain ? gradients.main : [colors.control, colors.raised]}
      labelStyle={!isSmall && styles.label}
      spinner={<LoadingImage style={styles.busy} />}
      style={[styles.button, isSmall && styles.small]}
    />
  );
}

const useStyles = designStyles({
  button: { minWidth: 190, gap: 8, paddingHorizontal: 0, borderRadius: 12 },
  small: { minWidth: 0, height: 40, paddingHorizontal: 24 },
  busy: { square: 24 },
  label: { fontSize: 22, lineHeight: 30 },
});
