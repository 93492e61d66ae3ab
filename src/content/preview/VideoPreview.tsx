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

import { VideoProgress } from "./VideoProgress";
import type { usePreviewPlayer } from "./usePreviewPlayer";

const cover = { picture, light };

type VideoPreviewProps = { video: ReturnType<typeof usePreviewPlayer>; hasVideo: boolean };

/** The video of a work with its progress. A picture covers the video until it starts. */
export function VideoPreview({ video, hasVideo }: VideoPreviewProps) {
  const styles = useStyles();
  const time = hasVideo ? video.currentTime : 0;
  return (
    <View>
      <View style={[styles.frame, !hasVideo && styles.empty]}>
        {hasVideo ? (
          <MediaView style={styles.video} media={video.player} />
        ) : (
          <Image style={styles.noVideo} source={noVideo} />
        )}
        {hasVideo && time === 0 && (
          <Animated.View style={StyleSheet.absoluteFill} exiting={FadeOut.duration(200)}>
            {/* This gradient is visible until the picture has loaded. It is about as bright as the picture. */}
            <LinearGradient style={styles.video} colors={["#1E232F", "#2C3344", "#191C25"]} />
            <LitImage style={[styles.video, styles.cover]} of={cover} />
          </Animated.View>
        )}
        {hasVideo && video.isWaiting && <ActivityIndicator style={styles.wait} size="large" color={colors.text} />}
        <View style={styles.edge} />
      </View>
      <View style={styles.progress}>
        <VideoProgress
          currentTime={time}
          duration={hasVideo ? video.duration : 0}
          isOff={!hasVideo}
          onSeek={video.seek}
          onSeeking={video.seekLive}
        />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  frame: { ...centered, width: 738, height: 415, borderRadius: 16, overflow: "hidden", backgroundColor: "#000000" },
  empty: { backgroundColor: colors.field },
  video: { width: 738, height: 415 },
  cover: { position: "absolute" },
  noVideo: { square: 168 },
  wait: { position: "absolute", square: 72, borderRadius: 36, backgroundColor: `${colors.background}99` },
  edge: { ...bordered, ...StyleSheet.absoluteFill, borderRadius: 16, pointerEvents: "none" },
  progress: { ...inRow, gap: 16, marginTop: 16 },
});
