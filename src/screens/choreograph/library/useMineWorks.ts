import { useIsFocused } from "expo-router";
import { useState } from "react";

import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { useOwner } from "@/content/ownerNow";
import { type DanceItem, sortByHubLastModified } from "@/content/works/DanceItem";
import { loadChoreographUserWorks } from "@/content/works/userWorks";
import { useFlow } from "@/core/flow";
import { useUserStore } from "@/core/useUserStore";
import { useWhile } from "@/core/useWhile";

export const CHOREOGRAPH_SIDEBAR_MINE_PAGE_SIZE = 15;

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
  // What was loaded for another robot or user is never shown.
  const { works = [], nextPage, hasFailed = false } = loaded?.subject === subject ? loaded : {};

  // A new load stops the previous one, even if that was loading further pages.
  const { run, stop, isRunning } = useFlow(async (step, first: number) => {
    const known = first > 1 ? works : [];
    try {
      const silent = !(await step(readIsOnline()));
      let page = first;
      for (;;) {
        const query = { robotType, userId, danceType, page, pageSize: CHOREOGRAPH_SIDEBAR_MINE_PAGE_SIZE };
        const { dances, total } = await step(loadChoreographUserWorks(query, { signal: step.signal, silent }));
        const hasMore = page * CHOREOGRAPH_SIDEBAR_MINE_PAGE_SIZE < total;
        page++;
        // It can happen that no work of a page can be played.
        if (dances.length === 0 && hasMore) continue;
        const all = [...known, ...dances].sort(sortByHubLastModified);
        return setLoaded({ subject, works: all, nextPage: hasMore ? page : undefined, hasFailed: false });
      }
    } catch (error) {
      console.warn(first > 1 ? "[choreograph] load more mine works" : "[choreograph] loadChoreographUserWorks", error);
      if (first === 1) setLoaded({ subject, works: [], hasFailed: true });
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
