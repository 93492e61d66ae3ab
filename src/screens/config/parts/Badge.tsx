import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** A small mark next to a name, such as "Default". It is green if `isLive` is true, and grey if it is false. */
export function Badge({ label, isLive }: { label: string; isLive?: boolean }) {
  const styles = useStyles();
  return (
    <View style={[styles.badge, isLive && styles.live, isLive === false && styles.idle]}>
      <Text style={[styles.label, isLive && styles.liveLabel, isLive === false && styles.idleLabel]}>{label}</Text>
    </View>
  );
}

const useStyles = designStyles({
  badge: {
    height: 22,
    justifyContent: "center",
    paddingHorizontal: 8,
    borderRadius: 6,
    // Translucent white, so the badge is lighter than any background.
    backgroundColor: "#F5F5F51F",
  },
  live: { backgroundColor: "#1AC49F33" },
  idle: { backgroundColor: "#9599A333" },
  label: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.body },
  liveLabel: { color: colors.go },
  idleLabel: { color: colors.muted },
});
