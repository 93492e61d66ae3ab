import { ActivityIndicator, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

type ConfigSwitchProps = {
  /** Whether the switch is on. A press does not change this by itself: the caller does. */
  value: boolean;
  onValueChange: (value: boolean) => void;
  /** For screen readers. The row shows its own label. */
  label: string;
  disabled?: boolean;
  /** A change is being carried out: the switch shows a spinner in the knob and ignores presses. */
  loading?: boolean;
  /** A press moves the robot. */
  movesRobot?: boolean;
};

export function ConfigSwitch({
  value,
  onValueChange,
  label,
  disabled = false,
  loading = false,
  movesRobot,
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
      movesRobot={movesRobot}
      onPress={() => onValueChange(!value)}
    >
      <View style={[styles.knob, value && styles.knobOn]}>
        {loading && <ActivityIndicator size={14} color={color} />}
      </View>
    </Touchable>
  );
}

const useStyles = designStyles({
  // Heights and corner radii scale differently. This radius gives round ends at every window size.
  track: { width: 54, height: 28, justifyContent: "center", borderRadius: 28 },
  inactive: { opacity: 0.7 },
  knob: { ...centered, square: 26, marginLeft: 1, borderRadius: 13, backgroundColor: colors.text },
  knobOn: { marginLeft: 27 },
});
