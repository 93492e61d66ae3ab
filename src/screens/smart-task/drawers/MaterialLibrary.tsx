import { useState } from "react";
import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { MINE_SECONDARY_TABS, OFFICIAL_SECONDARY_TABS, PRIMARY_TABS } from "@/content/browse/tabs";
import { WorkList } from "@/content/browse/WorkList";
import { listOn, useDanceWorkLists } from "@/content/lists/useDanceWorkLists";
import { WorkPreviewDialog } from "@/content/preview/WorkPreviewDialog";
import type { WorkItem } from "@/content/works/WorkItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import type { MaterialSelection } from "../model/materials";

type MaterialLibraryProps = {
  /** The work of the card that is edited. */
  selection?: MaterialSelection;
  /** Ends once the work is on the robot, or could not be brought there. */
  onAdd: (work: WorkItem) => Promise<void>;
};

/** The works that can be a step of a task. Risky ones need somebody beside the robot, and are none of them. */
export function MaterialLibrary({ selection, onAdd }: MaterialLibraryProps) {
  const styles = useStyles();
  const [primary, setPrimary] = useState(selection?.primaryTab ?? "official");
  const [officialTab, setOfficialTab] = useState(selection?.officialTab ?? "dance");
  const [mineTab, setMineTab] = useState(selection?.mineTab ?? "choreography");
  const list = listOn(useDanceWorkLists(), { primary, officialTab, mineTab });
  const works = primary === "mine" ? list.items : list.items.filter(({ difficulty }) => difficulty !== "hard");

  const isOnItsTab =
    primary === selection?.primaryTab &&
    (primary === "official" ? officialTab === selection.officialTab : mineTab === selection.mineTab);
  const marked = isOnItsTab ? works.find(({ name }) => name === selection.name) : undefined;

  const [activeKey, setActiveKey] = useState<string>();
  const active = works.find(({ key }) => key === activeKey) ?? (activeKey ? undefined : marked) ?? works[0];
  if (active && active.key !== activeKey) setActiveKey(active.key);

  const [addingKey, setAddingKey] = useState<string>();
  async function add(key: string) {
    setActiveKey(key);
    const work = works.find((other) => other.key === key);
    if (!work || addingKey) return;
    setAddingKey(key);
    await onAdd(work);
    setAddingKey(undefined);
  }

  const [previewed, setPreviewed] = useState<string>();
  return (
    <View style={styles.library}>
      <PrimaryTabs tabs={PRIMARY_TABS} value={primary} onChange={setPrimary} />
      {primary === "official" ? (
        <SecondaryTabs tabs={OFFICIAL_SECONDARY_TABS} value={officialTab} onChange={setOfficialTab} />
      ) : (
        <SecondaryTabs tabs={MINE_SECONDARY_TABS} value={mineTab} onChange={setMineTab} />
      )}
      <WorkList
        data={works}
        ground={colors.surface}
        loading={list.isLoading}
        hasFailed={list.hasFailed}
        onRetry={list.reload}
        activeKey={active?.key}
        selectedKey={marked?.key}
        addingKey={addingKey}
        addDisabled={!!addingKey}
        showAddButton
        itemBackgroundColor={colors.well}
        onSelect={setActiveKey}
        onAdd={(key) => void add(key)}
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
