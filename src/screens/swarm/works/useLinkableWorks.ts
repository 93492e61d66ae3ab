import { useEffect, useState } from "react";

import { useLoadedList } from "@/content/lists/useLoadedList";
import { useNetworkStatus } from "@/content/lists/useNetworkStatus";
import { resolveRobotTypeFromAccid, useRobotTypeStore } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";
import { type TextKey, useLocaleStore } from "@/texts";

import { fetchOfficialWorks, fetchSwarmChoreographyLibrary, type SwarmWorkItem } from "./swarmWorks";

export type Side = "official" | "mine";
export type OfficialKind = "dance" | "action";
const sources = { dance: "official_dance", action: "official_action" } as const;

/** The works that a task can be linked to, as one side, one kind and a search show them. */
export function useLinkableWorks() {
  const [side, setSide] = useState<Side>("official");
  const [kind, setKind] = useState<OfficialKind>("dance");
  const [search, setSearch] = useState("");
  const language = useLocaleStore(({ locale }) => locale);
  const { isOnline } = useNetworkStatus();
  const userId = useUserStore(({ token, phonenumber }) => (token && phonenumber?.trim()) || "");
  const accid = useRobotStore(({ robot }) => robot.accid.trim());
  const selectedType = useRobotTypeStore(({ selectedRobotType }) => selectedRobotType);
  const robotType = accid ? resolveRobotTypeFromAccid(accid) : selectedType;
  useEffect(
    () => console.log("[swarm] LinkWorkActionSheet robot type", { accid, selectedType, robotType }),
    [accid, selectedType, robotType],
  );

  const official = useLoadedList({
    name: "load link work library",
    subject: robotType,
    isWanted: true,
    moment: `${language} ${isOnline}`,
    load: async (signal) => {
      const kinds = ["dances", "motions"] as const;
      const options = { isOnline, signal };
      return (await Promise.all(kinds.map((one) => fetchOfficialWorks(one, robotType, language, options)))).flat();
    },
  });
  const mine = useLoadedList({
    name: "load choreography library",
    subject: `${robotType} ${userId}`,
    isWanted: side === "mine" && !!userId && isOnline,
    moment: "",
    load: (signal) => fetchSwarmChoreographyLibrary(robotType, userId, { isOnline, signal }),
  });

  const notice: TextKey | undefined =
    side === "official"
      ? undefined
      : !userId
        ? "swarm.linkWork.loginRequired"
        : isOnline
          ? undefined
          : "swarm.linkWork.offlineMine";
  const list = side === "official" ? official : mine;
  const ofKind = ({ source }: SwarmWorkItem) => side === "mine" || source === sources[kind];
  const query = search.trim();
  return {
    side,
    setSide,
    kind,
    setKind,
    search,
    setSearch,
    query,
    notice,
    isLoading: !notice && list.isLoading,
    hasFailed: !notice && list.hasFailed,
    retry: list.reload,
    works: notice ? [] : list.items.filter((work) => ofKind(work) && work.name.includes(query)),
  };
}
