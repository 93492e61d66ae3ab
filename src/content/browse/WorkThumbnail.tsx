import { Image, View, type ViewStyle } from "react-native";

import noThumbnail from "@/assets/content/no-thumbnail.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { Icon } from "@/core/views/Icon";
import { PlayIcon } from "@/core/views/icons/drawnIcons";
import { LitImage } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { defaultCoverOf } from "../works/covers";
import type { WorkItem } from "../works/WorkItem";

type WorkThumbnailProps = {
  work: Pick<WorkItem, "name" | "posterLocal" | "posterUri" | "videoUri" | "videoUriList">;
  /** With this function, the picture of a work with a video is a button that calls the function. */
  onPreview?: () => void;
  style?: ViewStyle;
};

export function WorkThumbnail({ work, onPreview, style }: WorkThumbnailProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const { name, posterLocal, posterUri, videoUri, videoUriList } = work;
  const hasVideo = !!videoUri || !!videoUriList?.length;
  const poster = posterLocal ?? (posterUri ? { uri: posterUri } : undefined);
  const picture = (
    <>
      {/* The default picture is also visible while the poster is loading, or if the poster cannot be loaded. */}
      {hasVideo ? (
        <LitImage style={styles.picture} of={defaultCoverOf(line, name)} resizeMode="cover" />
      ) : (
        <Image style={styles.picture} source={noThumbnail} />
      )}
      {poster && <Image style={styles.picture} source={poster} />}
    </>
  );
  if (!onPreview || !hasVideo) return <View style={[styles.frame, style]}>{picture}</View>;
  return (
    <Touchable
      style={[styles.frame, style]}
      aria-label={`${t("common.dance.playPreview")} ${name}`}
      onPress={onPreview}
    >
      {picture}
      <View style={styles.badge}>
        <Icon of={PlayIcon} size={18} />
      </View>
    </Touchable>
  );
}

const useStyles = designStyles({
  frame: { ...centered, width: 117, height: 66, borderRadius: 6, overflow: "hidden", backgroundColor: colors.well },
  picture: { position: "absolute", width: "100%", height: "100%" },
  badge: { ...centered, square: 28, borderRadius: 14, backgroundColor: "#00000080" },
});
