import { useRobotStore } from "@/robot-link";
import { useLocaleStore } from "@/texts";

import { loadOfficialActions, loadOfficialDances, loadOfficialMaterial } from "./loadOfficialWorks";
import type { OfficialKind } from "./officialLibraryCache";
import { useLoadedList } from "./useLoadedList";
import { useNetworkStatus } from "./useNetworkStatus";

export const useOfficialDanceList = () => useOfficialList("fetch official dance list", loadOfficialDances);
export const useOfficialActionList = () => useOfficialList("fetch official action list", loadOfficialActions);

/** Of what choreographies are built. */
export const useOfficialMaterial = (kind: OfficialKind) =>
  useOfficialList(`fetch official ${kind} to build with`, (options) => loadOfficialMaterial(kind, options));

type Load<Item> = (options: Parameters<typeof loadOfficialDances>[0]) => Promise<Item[]>;

/** What the connected robot can perform by itself; the list stays while the robot is gone. */
function useOfficialList<Item>(name: string, load: Load<Item>) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const language = useLocaleStore(({ locale }) => locale);
  const { isOnline } = useNetworkStatus();
  return useLoadedList({
    name,
    subject: accid,
    isWanted: isConnected,
    moment: `${language} ${isOnline}`,
    load: (signal) => load({ accid, language, signal }),
  });
}
