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

const worksOf = (dances: DanceItem[], tab: "choreography" | "video_imitation") =>
  filterUserDanceListByMineTab(dances, tab).sort(sortByHubLastModified).map(hubDanceToWorkItem);
