import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

type SwitchProps = { isOn: boolean; onChange: (isOn: boolean) => void; label: string; disabled?: boolean };

/** Its label is for screen readers; the visible one stands in the row. */
export function Switch({ isOn, onChange, label, disabled }: SwitchProps) {
  const styles = useStyles();
  return (
    <Touchable
      style={[styles.track, isOn && styles.on, disabled && styles.disabled]}
      role="switch"
      aria-checked={isOn}
      aria-label={label}
      hitSlop={10}
      disabled={disabled}
      onPress={() => onChange(!isOn)}
    >
      <View style={styles.knob} />
    </Touchable>
  );
}

const useStyles = designStyles({
  track: {
    width: 52,
    height: 30,
    justifyContent: "center",
    alignItems: "flex-start",
    paddingHorizontal: 3,
    borderRadius: 15,
    backgroundColor: colors.pressed,
  },
  on: { alignItems: "flex-end", backgroundColor: colors.goFilled },
  disabled: { opacity: 0.5 },
  knob: { square: 24, borderRadius: 12, backgroundColor: colors.text },
});
