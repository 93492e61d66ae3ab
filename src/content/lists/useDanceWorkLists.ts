import type { MineTab, OfficialTab, PrimaryTab } from "../browse/tabs";
import { type DanceItem, filterUserDanceListByMineTab, sortByHubLastModified } from "../works/DanceItem";
import { hubDanceToWorkItem } from "../works/toWorkItem";
import { useOfficialActionList, useOfficialDanceList } from "./useOfficialLists";
import { useManualTeachList, useUserDanceList } from "./useUserLists";

/** All works that the connected robot can perform for the user, by their kind. */
export function useDanceWorkLists() {
  const userDances = useUserDanceList();
  const choreographies = worksOf(userDances.items, "choreography");
  const imitations = worksOf(userDances.items, "video_imitation");
  return {
    officialDanceList: useOfficialDanceList(),
    officialActionList: useOfficialActionList(),
    choreography: { ...userDances, items: choreographies },
    videoImitation: { ...userDances, items: imitations },
    manualTeachList: useManualTeachList(),
  };
}

export type SelectedTabs = { primary: PrimaryTab; officialTab: OfficialTab; mineTab: MineTab };

export function selectedList(
  lists: ReturnType<typeof useDanceWorkLists>,
  { primary, officialTab, mineTab }: SelectedTabs,
) {
  const official = { dance: lists.officialDanceList, action: lists.officialActionList };
  const mine = {
    choreography: lists.choreography,
    video_imitation: lists.videoImitation,
    manual_teach: lists.manualTeachList,
  };
  return primary === "official" ? official[officialTab] : mine[mineTab];
}

const worksOf = (dances: DanceItem[], tab: "choreography" | "video_imitation") =>
  filterUserDanceListByMineTab(dances, tab).sort(sortByHubLastModified).map(hubDanceToWorkItem);
