import { useState } from "react";

import type { PrimaryTab } from "@/content/browse/tabs";
import { useLoadedList } from "@/content/lists/useLoadedList";
import { useNetworkStatus } from "@/content/lists/useNetworkStatus";
import { useOwner } from "@/content/ownerNow";
import { useUserStore } from "@/core/useUserStore";
import { type TextKey, useLocaleStore } from "@/texts";

import { fetchOfficialWorks, fetchSwarmChoreographyLibrary, type SwarmWorkItem } from "./swarmWorks";

type Kind = SwarmWorkItem["source"];

/** The works that a task can be linked to, filtered by tab, kind and search text. */
export function useLinkableWorks() {
  const [side, setSide] = useState<PrimaryTab>("official");
  const [kinds, setKinds] = useState<Record<PrimaryTab, Kind>>({ official: "official_dance", mine: "choreography" });
  const [search, setSearch] = useState("");
  const language = useLocaleStore(({ locale }) => locale);
  const { isOnline } = useNetworkStatus();
  const { robotType, userId } = useOwner();
  const isSignedIn = useUserStore(({ token }) => !!token && !!userId);

  const official = useLoadedList({
    name: "load link work library",
    subject: robotType,
    isWanted: true,
    reloadKey: `${language} ${isOnline}`,
    load: (signal) => fetchOfficialWorks(robotType, language, { signal }),
  });
  const mine = useLoadedList({
    name: "load choreography library",
    subject: `${robotType} ${userId}`,
    isWanted: side === "mine" && isSignedIn && isOnline,
    reloadKey: "",
    load: (signal) => fetchSwarmChoreographyLibrary(robotType, userId, { signal }),
  });

  const ownNotice: TextKey | false = isSignedIn
    ? !isOnline && "swarm.linkWork.offlineMine"
    : "swarm.linkWork.loginRequired";
  const notice = side === "mine" && ownNotice;
  const { items, isLoading, hasFailed, reload } = side === "official" ? official : mine;
  const kind = kinds[side];
  const query = search.trim();
  return {
    side,
    setSide,
    kind,
    setKind: (next: Kind) => setKinds({ ...kinds, [side]: next }),
    search,
    setSearch,
    query,
    /** Why the selected tab cannot show any works, for example because the user is not signed in. */
    notice,
    isLoading,
    hasFailed,
    retry: reload,
    works: items.filter(({ source, name }) => source === kind && name.includes(query)),
  };
}
