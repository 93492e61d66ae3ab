import { useEffect, useEffectEvent, useState } from "react";

import { createMedia } from "@/platform/media";

import type { WorkItem } from "../works/WorkItem";
import { createMusic } from "./createMusic";
import { useDescribed } from "./useDescribed";
import { type PreviewOptions, usePreviewPlayer } from "./usePreviewPlayer";

/** Plays a work's films, with its music in sync. */
export function useWorkPreview(chosen?: WorkItem, options?: PreviewOptions) {
  const work = useDescribed(chosen);
  const preview = usePreviewPlayer(work, options);
  const { player } = preview;
  const music = useChoreographMusicSync(work, preview, options?.onRefused);
  const hasMusic = !!work?.musicClips?.length;
  useEffect(() => {
    if (hasMusic) player.mix();
  }, [player, hasMusic]);
  return {
    ...preview,
    seek(time: number) {
      preview.seek(time);
      music.seek(time);
    },
  };
}

type Film = ReturnType<typeof usePreviewPlayer>;

function useChoreographMusicSync(work: WorkItem | undefined, film: Film, onRefused = () => {}) {
  const { currentTime, isPlaying, isWaiting, getTime } = film;
  const handleRefused = useEffectEvent(onRefused);
  const [music] = useState(() => {
    const media = createMedia();
    media.mix();
    return createMusic(media, getTime);
  });
  useEffect(() => music.release, [music]);
  useEffect(() => music.watch(() => handleRefused()), [music]);
  useEffect(() => music.setClips(work?.key ?? "", work?.musicClips), [music, work]);
  useEffect(() => music.setPlaying(isPlaying && !isWaiting), [music, isPlaying, isWaiting]);
  useEffect(() => music.setTime(currentTime), [music, currentTime]);
  return music;
}
