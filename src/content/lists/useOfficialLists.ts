import { useRobotStore } from "@/robot-link";
import { useLocaleStore } from "@/texts";

import { loadOfficialActions, loadOfficialDances } from "./loadOfficialWorks";
import { useLoadedList } from "./useLoadedList";
import { useNetworkStatus } from "./useNetworkStatus";

export const useOfficialDanceList = () => useOfficialList("fetch official dance list", loadOfficialDances);
export const useOfficialActionList = () => useOfficialList("fetch official action list", loadOfficialActions);

/** What the connected robot can perform by itself; the list stays while the robot is gone. */
function useOfficialList(name: string, load: typeof loadOfficialDances) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const language = useLocaleStore(({ locale }) => locale);
  const { isOnline } = useNetworkStatus();
  return useLoadedList({
    name,
    subject: accid,
    isWanted: isConnected,
    moment: `${language} ${isOnline}`,
    load: (signal) => load(accid, language, { signal }),
  });
}
