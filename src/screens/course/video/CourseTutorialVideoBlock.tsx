import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, Text, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { VideoProgress } from "@/content/preview/VideoProgress";
import { usePreviewPlayer } from "@/content/preview/usePreviewPlayer";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { BackButton } from "@/core/views/controls/BackButton";
import { Icon } from "@/core/views/Icon";
import { PauseIcon, PlayIcon } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { MediaView } from "@/platform/MediaView";
import { useTranslation } from "@/texts";

import { ServerPicture } from "../ServerPicture";
import { LoadingVeil } from "./LoadingVeil";

type CourseTutorialVideoBlockProps = {
  address: string;
  posterUrl?: string;
  title: string;
  /** Called if the server refuses the address, which may have expired. */
  onRefused: () => void;
};

/** A video on the whole screen. Its controls are always visible. */
export function CourseTutorialVideoBlock({ address, posterUrl, title, onRefused }: CourseTutorialVideoBlockProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledHeight } = useDesignScale();
  const { top, bottom } = useSafeAreaInsets();
  const video = usePreviewPlayer(
    { key: "tutorial", videoUri: address },
    { autoPlay: true, staysAtEnd: true, endMargin: 0.25, stallMs: 1_000, onRefused },
  );
  const { currentTime, duration, isPlaying } = video;
  return (
    <View style={styles.screen}>
      <MediaView style={styles.video} media={video.player} />
      {!!posterUrl && currentTime <= 0 && <ServerPicture style={styles.video} uri={posterUrl} fadeDuration={0} />}
      {video.isWaiting && <LoadingVeil />}
      <View style={[styles.top, { height: top + scaledHeight(70), paddingTop: top }]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={["#000000E6", "#00000080", "#00000000"]} />
        <View style={styles.side}>
          <BackButton text="" />
        </View>
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        <View style={styles.side} />
      </View>
      <View style={[styles.bottom, { height: bottom + scaledHeight(90), paddingBottom: bottom }]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={["#00000000", "#00000099", "#000000E6"]} />
        <Touchable
          style={styles.button}
          aria-label={t(isPlaying ? "course.pause" : "course.play")}
          hitSlop={8}
          onPress={video.togglePlay}
        >
          <Icon of={isPlaying ? PauseIcon : PlayIcon} size={32} />
        </Touchable>
        <VideoProgress
          isOnVideo
          label={t("course.progress")}
          currentTime={currentTime}
          duration={duration}
          onSeeking={video.freeze}
          seekingInterval={0}
          onSeek={video.playFrom}
          onCancel={video.letGo}
        />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  screen: { flex: 1, backgroundColor: "#000000" },
  video: StyleSheet.absoluteFill,
  top: { ...inRow, position: "absolute", left: 0, right: 0, top: 0, paddingHorizontal: 24 },
  side: { width: 120, alignItems: "flex-start" },
  title: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", textAlign: "center", color: colors.text },
  bottom: { ...inRow, position: "absolute", left: 0, right: 0, bottom: 0, gap: 16, paddingHorizontal: 24 },
  button: { ...centered, square: 40 },
});
