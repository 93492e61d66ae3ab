import { LinearGradient } from "expo-linear-gradient";
import { ActivityIndicator, Image, StyleSheet, View } from "react-native";
import Animated, { FadeOut } from "react-native-reanimated";

import noVideo from "@/assets/content/no-video.webp";
import light from "@/assets/content/video-default-light.webp";
import picture from "@/assets/content/video-default.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles, bordered, inRow } from "@/core/design/designStyles";
import { LitImage } from "@/core/views/LitImage";
import { MediaView } from "@/platform/MediaView";

import { FilmProgress } from "./FilmProgress";
import type { usePreviewPlayer } from "./usePreviewPlayer";

const cover = { picture, light };

type VideoPreviewProps = { film: ReturnType<typeof usePreviewPlayer>; hasVideo: boolean };

/** The film of a work with its progress. A picture covers the film until it starts. */
export function VideoPreview({ film, hasVideo }: VideoPreviewProps) {
  const styles = useStyles();
  const time = hasVideo ? film.currentTime : 0;
  return (
    <View>
      <View style={[styles.frame, !hasVideo && styles.empty]}>
        {hasVideo ? (
          <MediaView style={styles.film} media={film.player} />
        ) : (
          <Image style={styles.noVideo} source={noVideo} />
        )}
        {hasVideo && time === 0 && (
          <Animated.View style={StyleSheet.absoluteFill} exiting={FadeOut.duration(200)}>
            {/* Visible until the picture has loaded, with a similar brightness. */}
            <LinearGradient style={styles.film} colors={["#1E232F", "#2C3344", "#191C25"]} />
            <LitImage style={[styles.film, styles.cover]} of={cover} />
          </Animated.View>
        )}
        {hasVideo && film.isWaiting && <ActivityIndicator style={styles.wait} size="large" color={colors.text} />}
        <View style={styles.edge} />
      </View>
      <View style={styles.progress}>
        <FilmProgress
          currentTime={time}
          duration={hasVideo ? film.duration : 0}
          isOff={!hasVideo}
          onSeek={film.seek}
          onSeeking={film.seekLive}
        />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  frame: { ...centered, width: 738, height: 415, borderRadius: 16, overflow: "hidden", backgroundColor: "#000000" },
  empty: { backgroundColor: colors.field },
  film: { width: 738, height: 415 },
  cover: { position: "absolute" },
  noVideo: { square: 168 },
  wait: { position: "absolute", square: 72, borderRadius: 36, backgroundColor: `${colors.background}99` },
  edge: { ...bordered, ...StyleSheet.absoluteFill, borderRadius: 16, pointerEvents: "none" },
  progress: { ...inRow, gap: 16, marginTop: 16 },
});
