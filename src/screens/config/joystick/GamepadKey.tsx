import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

const signs = { shoulder1: "1", shoulder2: "2", plus1: "+1", plus2: "+2", m: "M", circleDown: "↓" };

/** A button of the gamepad, within a line of text. */
export function GamepadKey({ of }: { of: keyof typeof signs }) {
  const styles = useStyles();
  return (
    <View style={[styles.key, (of === "shoulder1" || of === "shoulder2") && styles[of]]}>
      <Text style={styles.sign}>{signs[of]}</Text>
    </View>
  );
}

const useStyles = designStyles({
  key: {
    width: 20,
    height: 20,
    borderWidth: 1.5,
    borderRadius: 10,
    borderColor: colors.text,
    // Moves the key down to the baseline of the text.
    transform: [{ translateY: 4 }],
  },
  shoulder1: { width: 26.25, borderRadius: 4, borderTopLeftRadius: 10 },
  shoulder2: { width: 26.25, borderRadius: 4, borderTopRightRadius: 10 },
  // Absolute, since a browser would otherwise align the key by the baseline of its sign.
  sign: {
    position: "absolute",
    left: 0,
    right: 0,
    top: 1.5,
    fontSize: 10,
    lineHeight: 14,
    fontWeight: "600",
    textAlign: "center",
    color: colors.text,
  },
});
