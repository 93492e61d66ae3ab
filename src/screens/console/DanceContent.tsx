import { type ComponentProps, type RefObject, useEffect, useState } from "react";
import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { OFFICIAL_SECONDARY_TABS, PRIMARY_TABS } from "@/content/browse/tabs";
import { WorkList } from "@/content/browse/WorkList";
import { VideoPreview } from "@/content/preview/VideoPreview";
import { useRunningWork } from "@/content/run/runWork";
import { designStyles } from "@/core/design/designStyles";
import { useHand } from "@/robot-controls/hand/useHand";
import { useTranslation } from "@/texts";

import { DanceControlBar } from "./DanceControlBar";
import { questionAbout } from "./questionAbout";
import { RunQuestion } from "./RunQuestion";
import { type DanceStart, useDanceContent } from "./useDanceContent";

type DanceContentProps = DanceStart & {
  /** Holds what pauses the preview, while there is one. */
  onLeaveRef: RefObject<(() => void) | null>;
};
type Question = Pick<ComponentProps<typeof RunQuestion>, "work" | "about">;

/** The works that the robot can perform: look through them, watch one, and run it. */
export function DanceContent({ onLeaveRef, ...start }: DanceContentProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { tabs, list, selected, select, preview } = useDanceContent(start);
  const { pausePreview } = preview;
  useEffect(() => {
    onLeaveRef.current = pausePreview;
    return () => void (onLeaveRef.current = null);
  }, [onLeaveRef, pausePreview]);

  const running = useRunningWork(({ work }) => work);
  const isInHand = useHand(({ hold }) => !!hold);
  const [question, setQuestion] = useState<Question>({});
  const askToRun = () => {
    pausePreview();
    if (selected) setQuestion({ work: selected, about: questionAbout(selected) });
  };

  const hasVideo = selected?.videoLocal !== undefined || !!selected?.videoUri;
  const isOpening = !selected && list.isLoading;
  return (
    <View style={styles.area}>
      <View style={styles.works}>
        <PrimaryTabs tabs={PRIMARY_TABS} value={tabs.primary} onChange={tabs.setPrimary} />
        {tabs.primary === "official" ? (
          <SecondaryTabs tabs={OFFICIAL_SECONDARY_TABS} value={tabs.officialTab} onChange={tabs.setOfficialTab} />
        ) : (
          <SecondaryTabs tabs={tabs.mineTabs} value={tabs.mineTab} onChange={tabs.setMineTab} />
        )}
        <WorkList
          data={list.items}
          activeKey={selected?.key}
          loading={list.isLoading}
          hasFailed={list.hasFailed}
          onRetry={list.reload}
          onSelect={select}
        />
      </View>
      <View style={styles.preview}>
        <VideoPreview
          player={preview.player}
          currentTime={preview.currentTime}
          duration={preview.duration}
          hasVideo={hasVideo || isOpening}
          isWaiting={preview.isWaiting}
          onSeek={preview.seek}
          onSeeking={preview.seekLive}
        />
        <DanceControlBar
          canPlay={hasVideo}
          canRun={!!selected}
          running={!!running || isInHand}
          runningLabel={t(
            `console.dance.runner.${running?.source === "manual_teach" ? "teachingPlayback" : "running"}`,
          )}
          isPlaying={preview.isPlaying}
          onPlayToggle={preview.togglePlay}
          onRunPress={askToRun}
        />
      </View>
      <RunQuestion {...question} onClose={() => setQuestion({})} onRefused={list.renew} />
    </View>
  );
}

const useStyles = designStyles({
  area: { flex: 1, flexDirection: "row", gap: 24, paddingHorizontal: 24 },
  works: { width: 470, gap: 16 },
  preview: { width: 738, paddingTop: 30 },
});
