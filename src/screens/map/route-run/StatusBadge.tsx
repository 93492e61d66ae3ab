import { Text, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

const looks = { blue: "#0091DD", red: "#E94530", yellow: "#FAAD14", green: "#00C17A" };

type StatusBadgeProps = { label: string; color?: keyof typeof looks };

export function StatusBadge({ label, color = "blue" }: StatusBadgeProps) {
  const styles = useStyles();
  return (
    <View style={[styles.badge, { backgroundColor: `${looks[color]}4D` }]}>
      <Text style={[styles.label, { color: looks[color] }]}>{label}</Text>
    </View>
  );
}

const useStyles = designStyles({
  badge: { height: 30, justifyContent: "center", paddingHorizontal: 14, borderRadius: 15 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "600" },
});
