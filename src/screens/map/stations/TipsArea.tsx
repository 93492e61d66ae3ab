import Pointer from "lucide-react-native/icons/pointer";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

/** How to set a guide point. */
export function TipsArea() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.tips}>
      <Text style={styles.number}>1.</Text>
      <Text style={styles.tip}>{t("map.stationCreate.stepClick")}</Text>
      <Icon of={Pointer} size={24} />
      <Text style={[styles.number, styles.second]}>2.</Text>
      <Text style={styles.tip}>{t("map.stationCreate.stepAdjust")}</Text>
    </View>
  );
}

const useStyles = designStyles({
  tips: { ...at(24, 84, 1232, 24), flexDirection: "row", alignItems: "center", gap: 8 },
  number: { fontSize: 16, lineHeight: 24, fontWeight: "600", color: colors.stop },
  second: { marginLeft: 32 },
  tip: { fontSize: 16, lineHeight: 24, color: colors.body },
});
