import { useEffect, useState } from "react";

import { getIsSim } from "@/core/buildSwitches";
import { MINE_SECONDARY_TABS, type MineTab, type OfficialTab, type PrimaryTab } from "@/content/browse/tabs";
import { useOfficialWorks } from "@/content/lists/useOfficialWorks";
import { useOwnWorks } from "@/content/lists/useOwnWorks";
import { useChoreographMusicSync, type MusicSeekRequest } from "@/content/preview/useChoreographMusicSync";
import { usePreviewPlayer } from "@/content/preview/usePreviewPlayer";
import { runWork, useRunningWork } from "@/content/run/runWork";
import { keyOf, type WorkItem } from "@/content/works/WorkItem";
import { useRobotStore } from "@/robot-link";

/** What is asked before a work runs, and about which: the lists may load anew meanwhile. */
type Question = { about: "battery" | "risk" | "run"; work: WorkItem };

/** Short ones that the robot performs standing. */
const isShort = ({ source }: WorkItem) => source === "official_action" || source === "manual_teach";

/** Below what the robot may fall. Not yet reported, the battery counts as empty. */
function isBatteryLow(work: WorkItem) {
  const battery = Number(useRobotStore.getState().robot.battery);
  return !getIsSim() && Number.isFinite(battery) && (isShort(work) ? battery <= 10 : battery < 30);
}

const questionAbout = (work: WorkItem) =>
  isBatteryLow(work) ? "battery" : work.difficulty === "hard" ? "risk" : "run";

export type DanceStart = { initialSource?: string; initialId?: string };

/** The tabs, the chosen work with its preview, and what leads to its run. */
export function useDanceContent({ initialSource, initialId = "" }: DanceStart, mineTabs: MineTab[]) {
  const initialTab = mineTabs.find((tab) => tab === initialSource);
  const [primary, setPrimary] = useState<PrimaryTab>(initialTab ? "mine" : "official");
  const [officialTab, setOfficialTab] = useState<OfficialTab>("dance");
  const [chosenMineTab, setMineTab] = useState<MineTab>(initialTab ?? "choreography");
  // Another robot may have connected meanwhile.
  const mineTab = mineTabs.includes(chosenMineTab) ? chosenMineTab : "choreography";

  const official = { dance: useOfficialWorks("dances"), action: useOfficialWorks("motions") };
  const own = useOwnWorks();
  const list = primary === "official" ? official[officialTab] : own[mineTab];

  const [selectedKey, setSelectedKey] = useState(initialTab && initialId && keyOf(initialTab, initialId));
  const selected = list.items.find(({ key }) => key === selectedKey) ?? list.items[0];
  // A work that the list has not, or no longer, is given up for the first one.
  if (selected && selected.key !== selectedKey) setSelectedKey(selected.key);

  const preview = usePreviewPlayer(selected, { onRefused: own.reload });
  const { player, currentTime, isPlaying, seek, pausePreview } = preview;
  const [seekRequest, setSeekRequest] = useState<MusicSeekRequest>();
  useChoreographMusicSync(selected, currentTime, isPlaying, seekRequest);
  const hasMusic = !!selected?.musicClips?.length;
  useEffect(() => {
    if (hasMusic) player.mix();
  }, [player, hasMusic]);

  const [question, setQuestion] = useState<Question>();
  const running = useRunningWork(({ work }) => work);
  return {
    primary,
    setPrimary,
    officialTab,
    setOfficialTab,
    mineTab,
    setMineTab,
    list,
    selected,
    select: setSelectedKey,
    running,
    preview: {
      ...preview,
      seek(time: number) {
        seek(time);
        setSeekRequest((last) => ({ time, id: (last?.id ?? 0) + 1 }));
      },
    },
    askToRun() {
      pausePreview();
      if (selected) setQuestion({ about: questionAbout(selected), work: selected });
    },
    question,
    closeQuestion: () => setQuestion(undefined),
    run() {
      setQuestion(undefined);
      if (question) runWork(question.work);
    },
  };
}

export const mineTabsOf = (learnsMotions: boolean) =>
  MINE_SECONDARY_TABS.filter(({ key }) => learnsMotions || key === "choreography");
