import Plus from "lucide-react-native/icons/plus";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

export function AddRobotButton({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable style={styles.button} onPress={onPress}>
      <Icon of={Plus} size={24} />
      <Text style={styles.label}>{t("profile.deviceManage.addRobot")}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: {
    height: 64,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 12,
    borderWidth: 1,
    borderStyle: "dashed",
    borderRadius: 12,
    borderColor: colors.muted,
  },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
