import Video from "lucide-react-native/icons/video";
import { Image, Text, View } from "react-native";

import placeholder from "@/assets/course/cover-default.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { ServerPicture } from "../ServerPicture";
import { isVideo } from "../tutorialLayout";
import type { TutorialRecord } from "../TutorialRecord";
import { formatDurationSec } from "./formatDurationSec";

/** The picture of a row, with the length of the video. */
export function TutorialCover({ tutorial }: { tutorial: TutorialRecord }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { cover_url, duration } = tutorial;
  const hasLength = duration !== undefined && duration !== null && isVideo(tutorial);
  return (
    <View style={styles.frame}>
      {cover_url ? (
        <ServerPicture style={styles.picture} uri={cover_url} />
      ) : (
        <>
          <Image style={styles.picture} source={placeholder} />
          <Text style={styles.words}>VORLIX</Text>
          <Text style={styles.words}>{t("course.embodiedAITeaching")}</Text>
        </>
      )}
      {hasLength && (
        <View style={styles.badge}>
          <Icon of={Video} size={16} />
          <Text style={styles.length}>{formatDurationSec(duration)}</Text>
        </View>
      )}
    </View>
  );
}

const useStyles = designStyles({
  frame: { ...centered, width: 177, height: 100, borderRadius: 4, overflow: "hidden", backgroundColor: colors.well },
  picture: { position: "absolute", left: 0, top: 0, width: 177, height: 100 },
  words: { fontSize: 10, lineHeight: 16, letterSpacing: 1.2, textAlign: "center", color: "#FFFFFF" },
  badge: {
    ...inRow,
    position: "absolute",
    left: 0,
    top: 0,
    height: 26,
    gap: 6,
    paddingHorizontal: 8,
    borderBottomRightRadius: 8,
    backgroundColor: colors.background,
  },
  length: { fontSize: 14, lineHeight: 20, fontWeight: "500", fontVariant: ["tabular-nums"], color: colors.text },
});
