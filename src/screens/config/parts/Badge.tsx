import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** A small mark beside a name, such as "Default". */
export function Badge({ label }: { label: string }) {
  const styles = useStyles();
  return (
    <View style={styles.badge}>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

const useStyles = designStyles({
  badge: {
    height: 22,
    justifyContent: "center",
    paddingHorizontal: 8,
    borderRadius: 6,
    // Lighter than whatever it stands on.
    backgroundColor: "#F5F5F51F",
  },
  label: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.body },
});
