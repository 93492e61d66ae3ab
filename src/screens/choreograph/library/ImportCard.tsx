import Plus from "lucide-react-native/icons/plus";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

/** The button that adds songs from this device. */
export function ImportCard({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable style={styles.card} onPress={onPress}>
      <View style={styles.title}>
        <Icon of={Plus} size={24} />
        <Text style={styles.label}>{t("choreograph.sidebar.import")}</Text>
      </View>
      <Text style={styles.hint}>{t("choreograph.sidebar.importFormats")}</Text>
      <Text style={styles.hint}>{t("choreograph.sidebar.importDuration")}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  card: {
    ...centered,
    height: 120,
    borderWidth: 1,
    borderStyle: "dashed",
    borderRadius: 12,
    borderColor: colors.muted,
  },
  title: { ...inRow, gap: 8, marginBottom: 6 },
  label: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  hint: { fontSize: 14, lineHeight: 20, color: colors.muted },
});
