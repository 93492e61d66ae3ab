import { type Ref, useImperativeHandle, useState } from "react";
import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { OFFICIAL_SECONDARY_TABS, PRIMARY_TABS } from "@/content/browse/tabs";
import { WorkList } from "@/content/browse/WorkList";
import { VideoPreview } from "@/content/preview/VideoPreview";
import { runWork } from "@/content/run/runWork";
import type { WorkItem } from "@/content/works/WorkItem";
import { designStyles } from "@/core/design/designStyles";
import { useConfirm } from "@/core/overlays/useConfirm";

import { DanceControlBar } from "./DanceControlBar";
import { HighDifficultyConfirmDialog } from "./HighDifficultyConfirmDialog";
import { mayPerform } from "./mayPerform";
import { type InitialDance, useDanceContent } from "./useDanceContent";

type DanceContentProps = InitialDance & {
  /** Gets a function that pauses the preview. */
  pausePreviewRef: Ref<() => void>;
};

/** The tab with the works that the robot can perform. The user can watch and run them. */
export function DanceContent({ pausePreviewRef, ...start }: DanceContentProps) {
  const styles = useStyles();
  const { tabs, list, selected, select, preview } = useDanceContent(start);
  const { pausePreview } = preview;
  useImperativeHandle(pausePreviewRef, () => pausePreview, [pausePreview]);

  const { confirm, confirmDialog } = useConfirm();
  /** The work that will run if the user accepts its risks, even if the list has changed by then. */
  const [risky, setRisky] = useState<WorkItem>();
  const run = (work: WorkItem) => runWork(work, list.renew);
  async function askToRun(work: WorkItem) {
    pausePreview();
    const answer = await mayPerform(confirm, work);
    if (answer === "at risk") setRisky(work);
    else if (answer) run(work);
  }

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
        <VideoPreview video={preview} hasVideo={hasVideo || isOpening} />
        <DanceControlBar
          preview={preview}
          canPlay={hasVideo}
          canRun={!!selected}
          onRunPress={() => selected && askToRun(selected)}
        />
      </View>
      {confirmDialog}
      <HighDifficultyConfirmDialog work={risky} onClose={() => setRisky(undefined)} onConfirm={run} />
    </View>
  );
}

const useStyles = designStyles({
  area: { flex: 1, flexDirection: "row", gap: 24, paddingHorizontal: 24 },
  works: { width: 470, gap: 16 },
  preview: { width: 738, paddingTop: 30, gap: 35 },
});
