import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

/** Shows that the robot can be moved by hand. */
export function TeachingBadge() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.badge}>
      <View style={styles.dot} />
      <Text style={styles.text}>{t("manualTeach.badge")}</Text>
    </View>
  );
}

const useStyles = designStyles({
  badge: {
    ...inRow,
    height: 30,
    gap: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 15,
    borderColor: colors.go,
    backgroundColor: `${colors.go}1F`,
  },
  dot: { square: 6, borderRadius: 3, backgroundColor: colors.go },
  text: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.go },
});
