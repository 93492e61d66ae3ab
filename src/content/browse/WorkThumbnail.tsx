import { Image, View } from "react-native";

import noFilm from "@/assets/content/no-film.webp";
import covered from "@/assets/content/video-default-small.webp";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Play } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { WorkItem } from "../works/WorkItem";

type WorkThumbnailProps = {
  work: Pick<WorkItem, "name" | "posterLocal" | "posterUri" | "videoUri" | "videoUriList">;
  /** Makes the picture of a work with a film a button. */
  onPreview?: () => void;
};

export function WorkThumbnail({ work, onPreview }: WorkThumbnailProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, posterLocal, posterUri, videoUri, videoUriList } = work;
  const hasFilm = !!videoUri || !!videoUriList?.length;
  const poster = posterLocal ?? (posterUri ? { uri: posterUri } : undefined);
  const picture = (
    <>
      {/* Also stands in for a poster that is still loading, or can't be had. */}
      <Image style={styles.picture} source={hasFilm ? covered : noFilm} />
      {poster && <Image style={styles.picture} source={poster} />}
    </>
  );
  if (!onPreview || !hasFilm) return <View style={styles.frame}>{picture}</View>;
  return (
    <Touchable style={styles.frame} aria-label={`${t("console.dance.playPreview")} ${name}`} onPress={onPreview}>
      {picture}
      <View style={styles.badge}>
        <Icon of={Play} size={18} />
      </View>
    </Touchable>
  );
}

const useStyles = designStyles({
  frame: {
    width: 117,
    height: 66,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 6,
    overflow: "hidden",
  },
  picture: { position: "absolute", width: 117, height: 66 },
  badge: { square: 28, alignItems: "center", justifyContent: "center", borderRadius: 14, backgroundColor: "#00000080" },
});
