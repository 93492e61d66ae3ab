import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";

/** A position in a list. With `isOnMap`, it looks like the marker of a guide point on the map. */
export function NumberDisc({ number, isOnMap = false }: { number: number; isOnMap?: boolean }) {
  const styles = useStyles();
  return (
    <View style={[styles.disc, isOnMap && styles.marker]}>
      <Text style={styles.number}>{number}</Text>
    </View>
  );
}

const useStyles = designStyles({
  disc: {
    ...centered,
    square: 32,
    borderWidth: 2,
    borderRadius: 16,
    borderColor: colors.pressed,
    backgroundColor: colors.control,
  },
  marker: { borderColor: "#FFFFFF", backgroundColor: colors.stop },
  number: { fontSize: 14, lineHeight: 18, fontWeight: "700", color: "#FFFFFF" },
});
