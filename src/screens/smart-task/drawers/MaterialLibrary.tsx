import { useState } from "react";
import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { MINE_SECONDARY_TABS, OFFICIAL_SECONDARY_TABS, PRIMARY_TABS } from "@/content/browse/tabs";
import { WorkList } from "@/content/browse/WorkList";
import { selectedList, type SelectedTabs, useDanceWorkLists } from "@/content/lists/useDanceWorkLists";
import { WorkPreviewDialog } from "@/content/preview/WorkPreviewDialog";
import type { WorkItem } from "@/content/works/WorkItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { isMaterial, workKinds } from "../model/materials";
import type { ActionCard } from "../model/workflow";

type MaterialLibraryProps = {
  /** The card that the user wants to replace. If it is a work, this work is marked in the list. */
  replaced?: ActionCard;
  /** Resolves when the work is on the robot, or when that has failed. */
  onAdd: (work: WorkItem) => Promise<void>;
};

/**
 * The works that can be an action of a task. Difficult official works are left out: they need a person next to the
 * robot.
 */
export function MaterialLibrary({ replaced, onAdd }: MaterialLibraryProps) {
  const styles = useStyles();
  const own: Partial<SelectedTabs> = replaced && isMaterial(replaced.type) ? workKinds[replaced.type].tabs : {};
  const [tabs, setTabs] = useState<SelectedTabs>({
    primary: "official",
    officialTab: "dance",
    mineTab: "choreography",
    ...own,
  });
  const list = selectedList(useDanceWorkLists(), tabs);
  const works = tabs.primary === "mine" ? list.items : list.items.filter(({ difficulty }) => difficulty !== "hard");

  const isOnItsTab = Object.entries(own).every(([level, tab]) => tabs[level as keyof SelectedTabs] === tab);
  const marked = isOnItsTab ? works.find(({ name }) => name === replaced?.details[0]) : undefined;

  /** The highlighted work: at first the marked one, then the pressed one, or else the first one in the list. */
  const [activeKey, setActiveKey] = useState<string>();
  const active = works.find(({ key }) => key === activeKey) ?? (activeKey ? undefined : marked) ?? works[0];
  if (active && active.key !== activeKey) setActiveKey(active.key);

  const [addingKey, setAddingKey] = useState<string>();
  async function add(work: WorkItem) {
    if (addingKey) return;
    setActiveKey(work.key);
    setAddingKey(work.key);
    await onAdd(work);
    setAddingKey(undefined);
  }

  const [previewed, setPreviewed] = useState<string>();
  return (
    <View style={styles.library}>
      <PrimaryTabs tabs={PRIMARY_TABS} value={tabs.primary} onChange={(primary) => setTabs({ ...tabs, primary })} />
      {tabs.primary === "official" ? (
        <SecondaryTabs
          tabs={OFFICIAL_SECONDARY_TABS}
          value={tabs.officialTab}
          onChange={(officialTab) => setTabs({ ...tabs, officialTab })}
        />
      ) : (
        <SecondaryTabs
          tabs={MINE_SECONDARY_TABS}
          value={tabs.mineTab}
          onChange={(mineTab) => setTabs({ ...tabs, mineTab })}
        />
      )}
      <WorkList
        data={works}
        background={colors.surface}
        loading={list.isLoading}
        hasFailed={list.hasFailed}
        onRetry={list.reload}
        activeKey={active?.key}
        selectedKey={marked?.key}
        addingKey={addingKey}
        onSelect={setActiveKey}
        onAdd={(work) => void add(work)}
        onPreview={({ key }) => setPreviewed(key)}
      />
      <WorkPreviewDialog
        work={works.find(({ key }) => key === previewed)}
        onRefused={() => void list.renew()}
        onClose={() => setPreviewed(undefined)}
      />
    </View>
  );
}

const useStyles = designStyles({ library: { flex: 1, gap: 16 } });
