import { LinearGradient } from "expo-linear-gradient";
import { Text } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useIsWordy } from "@/texts";

import { Tips } from "./Tips";

/** What must be ready before the robot moves. */
export function PreparationCard({ title, tips }: { title: string; tips: string[] }) {
  const styles = useStyles();
  const isWordy = useIsWordy();
  return (
    <LinearGradient style={styles.card} colors={gradients.card}>
      <Text style={styles.title}>{title}</Text>
      <Tips tips={tips} isSmall={isWordy} />
    </LinearGradient>
  );
}

const useStyles = designStyles({
  card: {
    width: 360,
    minHeight: 260,
    justifyContent: "center",
    gap: 12,
    padding: 24,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: colors.edge,
  },
  title: { marginBottom: 4, fontSize: 26, lineHeight: 36, fontWeight: "600", color: colors.text },
});
