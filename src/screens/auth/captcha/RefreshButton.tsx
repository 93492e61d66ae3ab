import RefreshCw from "lucide-react-native/icons/refresh-cw";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

/** At the top right of the picture: another puzzle. */
export function RefreshButton({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable style={styles.button} hitSlop={12} onPress={onPress}>
      <Icon of={RefreshCw} size={18} />
      <Text style={styles.label}>{t("auth.slideVerify.refresh")}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: { position: "absolute", top: 20, right: 24, flexDirection: "row", alignItems: "center", gap: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
});
