import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { Pause, Play, Robot } from "@/core/views/icons/drawnIcons";
import { useTranslation } from "@/texts";

import { useRoomForTalk } from "./useRoomForTalk";

type DanceControlBarProps = {
  canPlay: boolean;
  canRun: boolean;
  running: boolean;
  runningLabel: string;
  isPlaying: boolean;
  onPlayToggle: () => void;
  onRunPress: () => void;
};

/** Watch the chosen work here, or have the robot perform it. */
export function DanceControlBar(props: DanceControlBarProps) {
  const { canPlay, canRun, running, runningLabel, isPlaying, onPlayToggle, onRunPress } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={[styles.bar, useRoomForTalk()]}>
      <QuietButton
        style={styles.preview}
        icon={isPlaying ? Pause : Play}
        label={t(isPlaying ? "console.dance.pausePlay" : "console.dance.playPreview")}
        disabled={!canPlay}
        onPress={onPlayToggle}
      />
      <MainButton
        style={styles.run}
        icon={Robot}
        label={running ? runningLabel : t("console.dance.runOnDevice")}
        hitSlop={12}
        disabled={running || !canRun}
        onPress={onRunPress}
      />
    </View>
  );
}

const useStyles = designStyles({
  bar: { flexDirection: "row", gap: 16, marginTop: 35 },
  preview: { flex: 6, height: 80, paddingHorizontal: 0, borderRadius: 40 },
  run: { flex: 10, height: 80, paddingHorizontal: 0, borderRadius: 40 },
});
