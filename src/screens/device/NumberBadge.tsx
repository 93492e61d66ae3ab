import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";

/** The number in front of a step. */
export function NumberBadge({ number }: { number: number }) {
  const styles = useStyles();
  return (
    <View style={styles.badge}>
      <Text style={styles.number}>{number}</Text>
    </View>
  );
}

const useStyles = designStyles({
  badge: {
    ...centered,
    square: 32,
    borderRadius: 16,
    // Translucent white, so the badge is lighter than any background.
    backgroundColor: "#F5F5F51F",
  },
  number: { fontSize: 16, lineHeight: 24, fontWeight: "600", color: colors.text },
});
