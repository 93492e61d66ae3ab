import type { useWorkPreview } from "@/content/preview/useWorkPreview";
import { useRunningWork } from "@/content/run/runWork";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { PauseIcon, PlayIcon, RobotIcon } from "@/core/views/icons/drawnIcons";
import { isInUse, useActivity } from "@/robot-controls/activity/useActivity";
import { useTranslation } from "@/texts";

import { ButtonRow } from "./ButtonRow";

type DanceControlBarProps = {
  preview: ReturnType<typeof useWorkPreview>;
  canPlay: boolean;
  canRun: boolean;
  onRunPress: () => void;
};

/** The buttons that play the selected work on the tablet, or run it on the robot. */
export function DanceControlBar({ preview, canPlay, canRun, onRunPress }: DanceControlBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const work = useRunningWork((running) => running.work);
  const isMoved = useActivity(isInUse);
  const isRunning = !!work || isMoved;
  const runningLabel = work?.source === "manual_teach" ? "teachingPlayback" : "running";
  return (
    <ButtonRow>
      <QuietButton
        style={styles.play}
        icon={preview.isPlaying ? PauseIcon : PlayIcon}
        label={t(preview.isPlaying ? "common.dance.pausePlay" : "common.dance.playPreview")}
        disabled={!canPlay}
        onPress={preview.togglePlay}
      />
      <MainButton
        style={styles.run}
        icon={RobotIcon}
        label={t(isRunning ? `common.runner.${runningLabel}` : "console.dance.runOnDevice")}
        hitSlop={12}
        disabled={isRunning || !canRun}
        onPress={onRunPress}
      />
    </ButtonRow>
  );
}

const useStyles = designStyles({
  play: { flex: 6, height: 80, paddingHorizontal: 0, borderRadius: 40 },
  run: { flex: 10, height: 80, paddingHorizontal: 0, borderRadius: 40 },
});
