import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { type MediaFile, mediaLibrary } from "@/platform/mediaLibrary";

import { isAllowedAudioFilename } from "./importMusic";

const PAGE_SIZE = 50;

type Collection = { songs: MediaFile[]; offset: number; hasMore: boolean; problem?: "permission" | "loading" };
const none: Collection = { songs: [], offset: 0, hasMore: true };

/** The songs on this device, page by page. The most recently changed songs come first. */
export function usePhoneAudio() {
  const [collection, setCollection] = useState(none);
  const { run, isRunning } = useFlow(async (step, known: Collection) => {
    try {
      if (known === none && !(await step(mediaLibrary.askPermission("audio"))))
        return setCollection({ ...none, problem: "permission" });
      let { songs, offset, hasMore } = known;
      // A page may contain only recordings and ringtones, which are left out. The next page is then loaded, too.
      while (hasMore && songs.length === known.songs.length) {
        const page = await step(mediaLibrary.list("audio", PAGE_SIZE, offset));
        const ids = new Set(songs.map(({ id }) => id));
        songs = [...songs, ...page.filter(({ id, name }) => isAllowedAudioFilename(name ?? "") && !ids.has(id))];
        offset += page.length;
        hasMore = page.length === PAGE_SIZE;
      }
      setCollection({ songs, offset, hasMore });
    } catch (error) {
      console.warn("[choreograph] the phone's songs can't be read", error);
      setCollection({ ...none, problem: "loading" });
    }
  });
  const loadFirst = () => run(none);
  const begin = useEffectEvent(loadFirst);
  useEffect(() => begin(), []);
  return {
    ...collection,
    isLoading: isRunning,
    retry: loadFirst,
    loadMore: () => collection.hasMore && !isRunning && run(collection),
  };
}
