import Hand from "lucide-react-native/icons/hand";
import Workflow from "lucide-react-native/icons/workflow";
import { Text, View } from "react-native";

import ring from "@/assets/creation/ring.webp";
import taskOff from "@/assets/creation/task-off-light.webp";
import taskOn from "@/assets/creation/task-on-light.webp";
import teaching from "@/assets/creation/teaching-light.webp";
import { defaultCoverOf } from "@/content/works/covers";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { Icon } from "@/core/views/Icon";
import { PlayIcon } from "@/core/views/icons/drawnIcons";
import { LitImage } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { LibraryRow } from "../lists/rows";

type CardCoverProps = { row: LibraryRow; onPreview: () => void };

/** The cover of a card. If a work has a video, a small button plays it. A smart task is green while it is enabled. */
export function CardCover({ row: { kind, name, title, isOn = false, video }, onPreview }: CardCoverProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine(useRobotStore(({ robot }) => robot.accid));
  const isTask = kind === "task";
  const light = !isTask ? teaching : isOn ? taskOn : taskOff;
  return (
    <View style={styles.cover}>
      <LitImage style={styles.picture} of={video ? defaultCoverOf(line, name) : { picture: ring, light }} />
      {!video && <Icon of={isTask ? Workflow : Hand} size={80} color={isOn ? colors.go : colors.body} />}
      {isOn && (
        <View style={styles.badge}>
          <View style={styles.dot} />
          <Text style={styles.label}>{t("creation.taskActive")}</Text>
        </View>
      )}
      {video && (
        <Touchable
          style={styles.preview}
          aria-label={`${t("common.dance.playPreview")} ${title}`}
          hitSlop={8}
          onPress={onPreview}
        >
          <Icon of={PlayIcon} size={20} />
        </Touchable>
      )}
    </View>
  );
}

const useStyles = designStyles({
  cover: { ...centered, height: 224 },
  picture: { position: "absolute", left: 0, top: 0, width: 400, height: 224 },
  badge: {
    ...inRow,
    position: "absolute",
    left: 16,
    top: 16,
    height: 32,
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: `${colors.go}24`,
  },
  dot: { square: 6, borderRadius: 3, backgroundColor: colors.go },
  label: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.go },
  preview: {
    ...centered,
    position: "absolute",
    left: 16,
    bottom: 16,
    width: 46,
    height: 32,
    borderRadius: 8,
    backgroundColor: "#00000099",
  },
});
