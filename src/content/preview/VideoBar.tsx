import { View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { PauseIcon, PlayIcon } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { VideoProgress } from "./VideoProgress";
import type { usePreviewPlayer } from "./usePreviewPlayer";

type VideoBarProps = {
  video: ReturnType<typeof usePreviewPlayer>;
  /** True if there is no video. */
  isOff?: boolean;
  iconSize?: number;
  /** Called while a finger drags the bar, with the time at the finger's position. */
  onSeeking?: (time: number) => void;
  style?: ViewStyle;
};

/** The controls of a video: a button to play and pause, the current time, and a bar to seek. */
export function VideoBar({ video, isOff = false, iconSize = 24, onSeeking, style }: VideoBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { currentTime, duration, isPlaying } = video;
  return (
    <View style={[styles.bar, style]}>
      <Touchable
        style={isOff && styles.off}
        aria-label={t(isPlaying ? "common.dance.pausePlay" : "common.dance.playPreview")}
        hitSlop={12}
        disabled={isOff}
        onPress={video.togglePlay}
      >
        <Icon of={isPlaying ? PauseIcon : PlayIcon} size={iconSize} />
      </Touchable>
      <VideoProgress
        timeStyle={styles.time}
        currentTime={currentTime}
        duration={duration}
        isOff={isOff}
        disabled={isOff || duration <= 0}
        onSeek={video.seek}
        onSeeking={onSeeking}
      />
    </View>
  );
}

const useStyles = designStyles({
  bar: {
    ...inRow,
    height: 34,
    gap: 16,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: `${colors.surface}99`,
  },
  off: { opacity: 0.4 },
  time: { fontSize: 14, lineHeight: 20, fontWeight: "400" },
});
