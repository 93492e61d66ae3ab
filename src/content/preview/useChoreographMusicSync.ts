import { useEffect, useEffectEvent, useState } from "react";

import { createMedia } from "@/platform/media";

import type { WorkItem } from "../works/WorkItem";
import { createMusic } from "./createMusic";
import type { usePreviewPlayer } from "./usePreviewPlayer";

type Film = Pick<ReturnType<typeof usePreviewPlayer>, "currentTime" | "isPlaying" | "isWaiting" | "getTime">;

/** The user has let go of the seek bar there: a new object each time. */
export type MusicSeekRequest = { time: number };

/** Plays a work's music in step with its preview. */
export function useChoreographMusicSync(
  work: WorkItem | undefined,
  { currentTime, isPlaying, isWaiting, getTime }: Film,
  seekRequest?: MusicSeekRequest,
  /** A song could not be played: its address may have expired. */
  onRefused?: () => void,
) {
  const handleRefused = useEffectEvent(() => onRefused?.());
  const [music] = useState(() => {
    const media = createMedia();
    media.mix();
    return createMusic(media, getTime);
  });
  useEffect(() => music.release, [music]);
  useEffect(() => music.watch(() => handleRefused()), [music]);
  useEffect(() => music.setClips(work?.key ?? "", work?.musicClips), [music, work]);
  useEffect(() => music.setPlaying(isPlaying && !isWaiting), [music, isPlaying, isWaiting]);
  useEffect(() => {
    if (seekRequest) music.seek(seekRequest.time);
  }, [music, seekRequest]);
  useEffect(() => music.setTime(currentTime), [music, currentTime]);
}
