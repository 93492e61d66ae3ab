import type { ComponentProps } from "react";

import { centered, designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type IconButtonProps = ComponentProps<typeof Touchable> & {
  icon: Drawing;
  /** For screen readers. */
  label: string;
  /** Size of the icon, in design pixels. */
  size?: number;
  /** The button looks disabled, but reacts to a press. The caller then explains why the action is not possible. */
  isDimmed?: boolean;
};

/** An icon without a frame. Its touch area is larger than the icon. */
export function IconButton({ icon, label, size = 30, isDimmed = false, style, ...touchable }: IconButtonProps) {
  const styles = useStyles();
  return (
    <Touchable {...touchable} style={[styles.button, isDimmed && styles.dimmed, style]} aria-label={label} hitSlop={12}>
      <Icon of={icon} size={size} />
    </Touchable>
  );
}

const useStyles = designStyles({
  button: { ...centered, square: 30, marginHorizontal: 5 },
  dimmed: { opacity: 0.6 },
});
