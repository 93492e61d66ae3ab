import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** Some texts indent their further lines themselves, which the bullet does here. */
const withoutIndent = (tip: string) => tip.replace(/\n +/g, "\n");

/** Instructions, one behind each bullet. */
export function Tips({ tips, isSmall = false }: { tips: string[]; isSmall?: boolean }) {
  const styles = useStyles();
  const size = isSmall ? styles.small : styles.large;
  return tips.map((tip) => (
    <View key={tip} style={styles.tip}>
      <Text style={[styles.text, size]}>•</Text>
      <Text style={[styles.text, size, styles.words]}>{withoutIndent(tip)}</Text>
    </View>
  ));
}

const useStyles = designStyles({
  tip: { flexDirection: "row", gap: 8 },
  text: { color: colors.body },
  words: { flex: 1 },
  small: { fontSize: 18, lineHeight: 26 },
  large: { fontSize: 22, lineHeight: 32 },
});
