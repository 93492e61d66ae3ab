import Plus from "lucide-react-native/icons/plus";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { dashed, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

type InitialViewProps = {
  onStartTeaching: () => void;
  /** True while the robot enters the teaching mode. */
  loading?: boolean;
};

/** The start button, shown before a recording begins. */
export function InitialView({ onStartTeaching, loading = false }: InitialViewProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable style={styles.start} movesRobot disabled={loading} aria-busy={loading} onPress={onStartTeaching}>
      {loading ? <LoadingImage style={styles.loading} /> : <Icon of={Plus} size={24} />}
      <Text style={styles.label}>{t("manualTeach.start")}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  start: {
    ...dashed,
    position: "absolute",
    left: 398,
    top: 463,
    width: 484,
    alignItems: "center",
    gap: 8,
    paddingVertical: 30,
    paddingHorizontal: 120,
    borderColor: colors.pressed,
    backgroundColor: colors.field,
  },
  loading: { square: 24 },
  label: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
});
