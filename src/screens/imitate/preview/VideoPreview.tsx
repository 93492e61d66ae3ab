import { ActivityIndicator, Image, Text, View } from "react-native";

import noVideo from "@/assets/content/no-video.webp";
import { SeekBar } from "@/content/preview/SeekBar";
import { usePreviewPlayer } from "@/content/preview/usePreviewPlayer";
import { formatTime } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Pause, Play } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { MediaView } from "@/platform/MediaView";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";
import { TaskState } from "./TaskState";

type VideoPreviewProps = {
  activeRecord?: GenerateRecord;
  canceling: boolean;
  onCancelGenerate: () => void;
  /** The film could not be played: its address may have expired. */
  onRefused: () => void;
};

/** The film of a finished task with its controls; of any other, how far it is. */
export function VideoPreview({ activeRecord, canceling, onCancelGenerate, onRefused }: VideoPreviewProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const unfinished = activeRecord && activeRecord.status !== "done" ? activeRecord : undefined;
  const videoUri = unfinished ? undefined : activeRecord?.video;
  const film = activeRecord && { key: activeRecord.task_id, videoUri };
  const { player, currentTime, duration, isPlaying, isReady, togglePlay, seek, seekLive } = usePreviewPlayer(film, {
    onRefused,
  });
  const canPlay = !!videoUri;
  /** There is none, or it could not be loaded. */
  const hasNoFilm = !canPlay || (isReady && duration === 0 && !isPlaying);
  const ink = unfinished && styles.dim;
  return (
    <View>
      <View style={styles.box}>
        {unfinished ? (
          <TaskState record={unfinished} canceling={canceling} onCancelGenerate={onCancelGenerate} />
        ) : (
          <MediaView style={styles.film} media={player} fit="contain" />
        )}
        {!unfinished && hasNoFilm && (
          <View style={styles.cover}>
            <Image style={styles.noVideo} source={noVideo} />
          </View>
        )}
        {canPlay && !isReady && (
          <View style={[styles.cover, styles.veil]}>
            <ActivityIndicator size="large" color={colors.text} />
          </View>
        )}
      </View>
      <View style={styles.controls}>
        <Touchable
          style={!canPlay && styles.off}
          aria-label={t(isPlaying ? "console.dance.pausePlay" : "console.dance.playPreview")}
          hitSlop={8}
          disabled={!canPlay}
          onPress={togglePlay}
        >
          <Icon of={isPlaying ? Pause : Play} size={30} />
        </Touchable>
        <Text style={[styles.time, ink]}>{formatTime(currentTime)}</Text>
        <SeekBar
          style={styles.seek}
          currentTime={currentTime}
          duration={duration}
          disabled={!canPlay || duration <= 0}
          onSeek={seek}
          onSeeking={seekLive}
        />
        <Text style={[styles.time, ink]}>{formatTime(duration)}</Text>
      </View>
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
    backgroundColor: colors.ground,
  },
  film: { position: "absolute", left: 0, top: 0, right: 0, bottom: 0 },
  cover: {
    position: "absolute",
    left: 0,
    top: 0,
    right: 0,
    bottom: 0,
    alignItems: "center",
    justifyContent: "center",
  },
  veil: { backgroundColor: "#00000080" },
  noVideo: { square: 168 },
  controls: {
    height: 34,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    marginTop: 8,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: `${colors.surface}99`,
  },
  off: { opacity: 0.4 },
  time: {
    minWidth: 36,
    fontSize: 14,
    lineHeight: 20,
    textAlign: "center",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  dim: { color: colors.muted },
  seek: { flex: 1 },
});
