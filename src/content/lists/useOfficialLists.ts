import { useRobotStore } from "@/robot-link";
import { useLocaleStore } from "@/texts";

import type { Purpose, DanceItem } from "../works/DanceItem";
import { officialActionToWorkItem, officialDanceToWorkItem } from "../works/toWorkItem";
import { loadOfficialWorks } from "./loadOfficialWorks";
import type { OfficialKind } from "./officialLibraryCache";
import { useLoadedList } from "./useLoadedList";
import { useNetworkStatus } from "./useNetworkStatus";

export const useOfficialDanceList = () => useOfficialList("dances", "console", officialDanceToWorkItem);
export const useOfficialActionList = () => useOfficialList("motions", "console", officialActionToWorkItem);

/** The official works that choreographies can contain. */
export const useOfficialMaterial = (kind: OfficialKind) => useOfficialList(kind, "editor", (item) => item);

/** The official works that the connected robot can perform. The list stays when the link is lost. */
function useOfficialList<Item>(kind: OfficialKind, purpose: Purpose, toItem: (dance: DanceItem) => Item) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const language = useLocaleStore(({ locale }) => locale);
  const { isOnline } = useNetworkStatus();
  return useLoadedList({
    name: `official ${kind} for the ${purpose}`,
    subject: accid,
    isWanted: isConnected,
    reloadKey: `${language} ${isOnline}`,
    load: async (signal) => (await loadOfficialWorks(kind, purpose, { accid, language, signal })).map(toItem),
  });
}
