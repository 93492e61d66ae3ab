import { useState } from "react";

import { MINE_SECONDARY_TABS, type MineTab, type OfficialTab, type PrimaryTab } from "@/content/browse/tabs";
import { selectedList, useDanceWorkLists } from "@/content/lists/useDanceWorkLists";
import { useWorkPreview } from "@/content/preview/useWorkPreview";
import { workKeyOf } from "@/content/works/WorkItem";
import { useRobotAbilities } from "@/robot-link";

/** The work from the parameters of the route. */
export type InitialDance = { source?: string; id?: string };

/** The tabs with their lists, the selected work and its preview. */
export function useDanceContent({ source, id }: InitialDance) {
  const { learnsMotions } = useRobotAbilities();
  const mineTabs = MINE_SECONDARY_TABS.filter(({ key }) => learnsMotions || key === "choreography");
  const initialTab = mineTabs.find(({ key }) => key === source)?.key;
  const [primary, setPrimary] = useState<PrimaryTab>(initialTab ? "mine" : "official");
  const [officialTab, setOfficialTab] = useState<OfficialTab>("dance");
  const [chosenMineTab, setMineTab] = useState<MineTab>(initialTab ?? "choreography");
  // A robot that learns no motions may have connected meanwhile.
  const mineTab = mineTabs.some(({ key }) => key === chosenMineTab) ? chosenMineTab : "choreography";

  const list = selectedList(useDanceWorkLists(), { primary, officialTab, mineTab });

  const [selectedKey, select] = useState(initialTab && id && workKeyOf(initialTab, id));
  const selected = list.items.find(({ key }) => key === selectedKey) ?? list.items[0];
  // If the selected work is not in the list, the first one is selected.
  if (selected && selected.key !== selectedKey) select(selected.key);

  return {
    tabs: { primary, setPrimary, officialTab, setOfficialTab, mineTabs, mineTab, setMineTab },
    list,
    selected,
    select,
    preview: useWorkPreview(selected, { onRefused: list.renew }),
  };
}
