import Hand from "lucide-react-native/icons/hand";
import Workflow from "lucide-react-native/icons/workflow";
import { Text, View } from "react-native";

import ring from "@/assets/creation/ring.webp";
import taskOff from "@/assets/creation/task-off-light.webp";
import taskOn from "@/assets/creation/task-on-light.webp";
import teaching from "@/assets/creation/teaching-light.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { LitImage } from "@/core/views/LitImage";
import { useTranslation } from "@/texts";

/** Of a smart task, green while it is on, or of a taught motion. */
export function MarkCover({ isTask, isOn }: { isTask: boolean; isOn: boolean }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const light = !isTask ? teaching : isOn ? taskOn : taskOff;
  return (
    <View style={styles.cover}>
      <LitImage style={styles.picture} of={{ picture: ring, light }} />
      <Icon of={isTask ? Workflow : Hand} size={80} color={isOn ? colors.go : colors.body} />
      {isOn && (
        <View style={styles.badge}>
          <View style={styles.dot} />
          <Text style={styles.label}>{t("creation.taskActive")}</Text>
        </View>
      )}
    </View>
  );
}

const useStyles = designStyles({
  cover: { height: 224, alignItems: "center", justifyContent: "center" },
  picture: { position: "absolute", left: 0, top: 0, width: 400, height: 224 },
  badge: {
    position: "absolute",
    left: 16,
    top: 16,
    height: 32,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: `${colors.go}24`,
  },
  dot: { square: 6, borderRadius: 3, backgroundColor: colors.go },
  label: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.go },
});
