import { Text, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

const BLUE = "#0091DD";

export function StatusBadge({ label }: { label: string }) {
  const styles = useStyles();
  return (
    <View style={styles.badge}>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

const useStyles = designStyles({
  badge: {
    height: 30,
    justifyContent: "center",
    paddingHorizontal: 14,
    borderRadius: 15,
    backgroundColor: `${BLUE}4D`,
  },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "600", color: BLUE },
});
