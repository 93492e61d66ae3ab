import { View } from "react-native";

import { coverOf } from "@/content/works/covers";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { Icon } from "@/core/views/Icon";
import { Play } from "@/core/views/icons/drawnIcons";
import { LitImage } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { Row } from "../lists/rows";

type VideoCoverProps = { row: Row; onPreview: () => void };

/** Of a work with a film, which a press on the small button plays. */
export function VideoCover({ row: { name, title }, onPreview }: VideoCoverProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine(useRobotStore(({ robot }) => robot.accid));
  return (
    <View style={styles.cover}>
      <LitImage style={styles.picture} of={coverOf(line, name)} />
      <Touchable
        style={styles.preview}
        aria-label={`${t("console.dance.playPreview")} ${title}`}
        hitSlop={8}
        onPress={onPreview}
      >
        <Icon of={Play} size={20} />
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  cover: { height: 224 },
  picture: { position: "absolute", left: 0, top: 0, width: 400, height: 224 },
  preview: {
    position: "absolute",
    left: 16,
    bottom: 16,
    width: 46,
    height: 32,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 8,
    backgroundColor: "#00000099",
  },
});
