import { useIsFocused } from "expo-router";
import { useState } from "react";

import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { useOwner } from "@/content/ownerNow";
import { type DanceItem, sortByHubLastModified } from "@/content/works/DanceItem";
import { loadChoreographUserWorks } from "@/content/works/userWorks";
import { useFlow } from "@/core/flow";
import { useUserStore } from "@/core/useUserStore";
import { useWhile } from "@/core/useWhile";

const CHOREOGRAPH_SIDEBAR_MINE_PAGE_SIZE = 15;

type Loaded = { subject: string; works: DanceItem[]; nextPage?: number; hasFailed: boolean };

/**
 * The user's works of one kind, page by page, with the newest first. They are loaded again at each return to the
 * screen.
 */
export function useMineWorks(danceType: "choreography" | "video_imitation", isOffered = true) {
  const { robotType, userId } = useOwner();
  const token = useUserStore((state) => state.token);
  const isFocused = useIsFocused();
  const subject = `${robotType} ${token ? userId : ""}`;
  const isWanted = isFocused && isOffered && !!userId && !!token;

  const [loaded, setLoaded] = useState<Loaded>();
  // Works that were loaded for another user or another type of robot are not shown.
  const { works = [], nextPage, hasFailed = false } = loaded?.subject === subject ? loaded : {};

  // The first page and further pages share one flow, so a reload stops the loading of a further page.
  const { run, stop, isRunning } = useFlow(async (step, page: number) => {
    try {
      const silent = !(await step(readIsOnline()));
      const query = { robotType, userId, danceType, page, pageSize: CHOREOGRAPH_SIDEBAR_MINE_PAGE_SIZE };
      const { dances, total } = await step(loadChoreographUserWorks(query, { signal: step.signal, silent }));
      const all = [...(page > 1 ? works : []), ...dances].sort(sortByHubLastModified);
      const hasMore = page * CHOREOGRAPH_SIDEBAR_MINE_PAGE_SIZE < total;
      setLoaded({ subject, works: all, nextPage: hasMore ? page + 1 : undefined, hasFailed: false });
    } catch (error) {
      console.warn(page > 1 ? "[choreograph] load more mine works" : "[choreograph] loadChoreographUserWorks", error);
      if (page === 1) setLoaded({ subject, works: [], hasFailed: true });
    }
  });
  useWhile(isWanted, { run: () => run(1), stop }, subject);

  return {
    items: works,
    hasFailed,
    isLoading: isRunning && works.length === 0,
    isLoadingMore: isRunning && works.length > 0,
    reload: () => isWanted && run(1),
    loadMore: () => void (nextPage && !isRunning && run(nextPage)),
  };
}
