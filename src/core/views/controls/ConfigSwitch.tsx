import { ActivityIndicator, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

type ConfigSwitchProps = {
  /** What it shows. It moves when its owner says so, never by itself. */
  value: boolean;
  /** A press asks for the opposite. */
  onValueChange: (value: boolean) => void;
  /** For screen readers; the visible one stands in the row. */
  label: string;
  disabled?: boolean;
  /** Its owner carries out a change: a spinner turns in the knob, and presses do nothing. */
  loading?: boolean;
  /** A press has the robot move. */
  setsMoving?: boolean;
};

export function ConfigSwitch({
  value,
  onValueChange,
  label,
  disabled = false,
  loading = false,
  setsMoving,
}: ConfigSwitchProps) {
  const styles = useStyles();
  const isInactive = disabled || loading;
  const color = value ? colors.goFilled : colors.control;
  return (
    <Touchable
      style={[styles.track, { backgroundColor: color }, isInactive && styles.inactive]}
      role="switch"
      aria-checked={value}
      aria-label={label}
      aria-busy={loading}
      activeOpacity={1}
      hitSlop={8}
      disabled={isInactive}
      setsMoving={setsMoving}
      onPress={() => onValueChange(!value)}
    >
      <View style={[styles.knob, value && styles.knobOn]}>
        {loading && <ActivityIndicator size={14} color={color} />}
      </View>
    </Touchable>
  );
}

const useStyles = designStyles({
  // Round ends, however high the window makes it.
  track: { width: 54, height: 28, justifyContent: "center", borderRadius: 28 },
  inactive: { opacity: 0.7 },
  knob: {
    square: 26,
    marginLeft: 1,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 13,
    backgroundColor: colors.text,
  },
  knobOn: { marginLeft: 27 },
});
