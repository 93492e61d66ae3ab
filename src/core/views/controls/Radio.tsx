import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

type RadioProps = {
  isChosen: boolean;
  onChoose: () => void;
  label: string;
  unit?: string;
  disabled?: boolean;
  /** Colour of a choice that is not selected. In dialogs, the default is hard to read. */
  restColor?: string;
};

/** One of several choices. `unit` is shown in small letters after the label. */
export function Radio({ isChosen, onChoose, label, unit, disabled, restColor = colors.muted }: RadioProps) {
  const styles = useStyles();
  const color = isChosen ? colors.text : restColor;
  return (
    <Touchable
      style={[styles.row, disabled && styles.disabled]}
      role="radio"
      aria-checked={isChosen}
      hitSlop={12}
      disabled={disabled}
      onPress={onChoose}
    >
      <View style={[styles.ring, { borderColor: color }]}>{isChosen && <View style={styles.dot} />}</View>
      <Text style={[styles.label, { color }]}>
        {label}
        {!!unit && <Text style={styles.unit}>{unit}</Text>}
      </Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 8 },
  disabled: { opacity: 0.5 },
  ring: { ...centered, square: 20, borderWidth: 2, borderRadius: 10 },
  dot: { square: 8, borderRadius: 4, backgroundColor: colors.text },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500" },
  unit: { fontSize: 14 },
});
