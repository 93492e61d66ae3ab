import { type RefObject, useEffect } from "react";
import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { OFFICIAL_SECONDARY_TABS } from "@/content/browse/tabs";
import { WorkList } from "@/content/browse/WorkList";
import { VideoPreview } from "@/content/preview/VideoPreview";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useRobotAbilities } from "@/robot-link";
import { useLocaleStore, useTranslation } from "@/texts";

import { DanceControlBar } from "./DanceControlBar";
import { HighDifficultyConfirmDialog } from "./HighDifficultyConfirmDialog";
import { type DanceStart, mineTabsOf, useDanceContent } from "./useDanceContent";

type DanceContentProps = DanceStart & {
  /** Holds what pauses the preview, while there is one. */
  pausePreviewRef: RefObject<(() => void) | null>;
};

/** The works that the robot can perform: look through them, watch one, and run it. */
export function DanceContent({ pausePreviewRef, ...start }: DanceContentProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isEnglish = useLocaleStore(({ locale }) => locale === "en");
  const mineTabs = mineTabsOf(useRobotAbilities().learnsMotions);
  const content = useDanceContent(
    start,
    mineTabs.map(({ key }) => key),
  );
  const { list, selected, running, preview, question } = content;
  const { pausePreview } = preview;
  useEffect(() => {
    pausePreviewRef.current = pausePreview;
    return () => void (pausePreviewRef.current = null);
  }, [pausePreviewRef, pausePreview]);

  const hasVideo = selected?.videoLocal !== undefined || !!selected?.videoUri;
  const isShort = question?.work.source === "official_action" || question?.work.source === "manual_teach";
  return (
    <View style={styles.area}>
      <View style={styles.works}>
        <PrimaryTabs value={content.primary} onChange={content.setPrimary} />
        {content.primary === "official" ? (
          <SecondaryTabs tabs={OFFICIAL_SECONDARY_TABS} value={content.officialTab} onChange={content.setOfficialTab} />
        ) : (
          <SecondaryTabs tabs={mineTabs} value={content.mineTab} onChange={content.setMineTab} />
        )}
        <WorkList
          data={list.items}
          activeKey={selected?.key}
          loading={list.isLoading}
          hasFailed={list.hasFailed}
          onSelect={content.select}
        />
      </View>
      <View style={styles.preview}>
        <VideoPreview
          player={preview.player}
          currentTime={preview.currentTime}
          duration={preview.duration}
          hasVideo={hasVideo}
          onSeek={preview.seek}
          onSeeking={preview.seekLive}
        />
        <DanceControlBar
          canPlay={hasVideo}
          canRun={!!selected}
          running={!!running}
          runningLabel={t(
            `console.dance.runner.${running?.source === "manual_teach" ? "teachingPlayback" : "running"}`,
          )}
          isPlaying={preview.isPlaying}
          onPlayToggle={preview.togglePlay}
          onRunPress={content.askToRun}
        />
      </View>
      <ConfirmDialog
        isOpen={question?.about === "run"}
        title={t("console.run.confirmTitle")}
        content={t("console.run.confirmContent")}
        confirmText={t("common.confirm")}
        confirmMoves
        onCancel={content.closeQuestion}
        onConfirm={content.run}
      />
      <HighDifficultyConfirmDialog
        isOpen={question?.about === "risk"}
        safetyDistance={question?.work.safetyDistance}
        onCancel={content.closeQuestion}
        onConfirm={content.run}
      />
      <ConfirmDialog
        isOpen={question?.about === "battery"}
        title={t("console.dance.lowBatteryTitle")}
        content={t(isShort ? "console.dance.actionLowBatteryContent" : "console.dance.lowBatteryContent")}
        height={isEnglish ? 380 : 310}
        showCancel={false}
        confirmText={t("common.confirm")}
        onConfirm={content.closeQuestion}
      />
    </View>
  );
}

const useStyles = designStyles({
  area: { flex: 1, flexDirection: "row", gap: 24, paddingHorizontal: 24 },
  works: { width: 470, gap: 16 },
  preview: { width: 738, paddingTop: 30 },
});
