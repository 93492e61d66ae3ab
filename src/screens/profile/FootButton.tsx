import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/Touchable";

type FootButtonProps = { label: string; isDimmed?: boolean; onPress: () => void };

/** Stands at the foot of a page of rows, and takes something away. */
export function FootButton({ label, isDimmed = false, onPress }: FootButtonProps) {
  const styles = useStyles();
  return (
    <Touchable style={[styles.button, isDimmed && styles.dimmed]} hitSlop={12} onPress={onPress}>
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: {
    position: "absolute",
    left: 24,
    right: 24,
    bottom: 24,
    height: 60,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderRadius: 30,
    borderColor: colors.edge,
    backgroundColor: colors.surface,
  },
  dimmed: { opacity: 0.5 },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.stop },
});
