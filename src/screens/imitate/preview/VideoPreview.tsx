import { ActivityIndicator, Image, StyleSheet, View } from "react-native";

import noVideo from "@/assets/content/no-video.webp";
import { VideoBar } from "@/content/preview/VideoBar";
import { usePreviewPlayer } from "@/content/preview/usePreviewPlayer";
import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { MediaView } from "@/platform/MediaView";

import type { GenerateRecord } from "../records/GenerateRecord";
import { GenerationState } from "./GenerationState";

type VideoPreviewProps = {
  activeRecord?: GenerateRecord;
  canceling: boolean;
  onCancelGenerate: () => void;
};

/** The video of a motion with its controls, or the state of a motion that is not done. */
export function VideoPreview({ activeRecord, canceling, onCancelGenerate }: VideoPreviewProps) {
  const styles = useStyles();
  const unfinished = activeRecord && activeRecord.status !== "done" ? activeRecord : undefined;
  const videoUri = unfinished ? undefined : activeRecord?.video;
  const video = usePreviewPlayer(activeRecord && { key: activeRecord.task_id, videoUri });
  const { duration, isPlaying, isReady } = video;
  /** True if there is no video, or if the video could not be loaded. */
  const hasNoVideo = !videoUri || (isReady && duration === 0 && !isPlaying);
  return (
    <View>
      <View style={styles.box}>
        {unfinished ? (
          <GenerationState record={unfinished} canceling={canceling} onCancelGenerate={onCancelGenerate} />
        ) : (
          <MediaView style={StyleSheet.absoluteFill} media={video.player} fit="contain" />
        )}
        {!unfinished && hasNoVideo && (
          <View style={styles.cover}>
            <Image style={styles.noVideo} source={noVideo} />
          </View>
        )}
        {!!videoUri && !isReady && (
          <View style={[styles.cover, styles.veil]}>
            <ActivityIndicator size="large" color={colors.text} />
          </View>
        )}
      </View>
      <VideoBar style={styles.controls} video={video} isOff={!videoUri} iconSize={30} onSeeking={video.seekLive} />
    </View>
  );
}

const useStyles = designStyles({
  box: {
    height: 457,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.line,
    overflow: "hidden",
    backgroundColor: colors.background,
  },
  cover: { ...centered, ...StyleSheet.absoluteFill },
  veil: { backgroundColor: "#00000080" },
  noVideo: { square: 168 },
  controls: { marginTop: 8 },
});
