import { useEffect, useState } from "react";

import { createMedia } from "@/platform/media";

import type { WorkItem } from "../works/WorkItem";
import { createMusic } from "./createMusic";
import type { usePreviewPlayer } from "./usePreviewPlayer";

/** The user has let go of a preview's seek bar at `time`; `id` is new each time. */
export type MusicSeekRequest = { time: number; id: number };

/** Plays a work's music in step with its preview. */
export function useChoreographMusicSync(
  work: WorkItem | undefined,
  {
    currentTime,
    isPlaying,
    getTime,
  }: Pick<ReturnType<typeof usePreviewPlayer>, "currentTime" | "isPlaying" | "getTime">,
  seekRequest?: MusicSeekRequest,
) {
  const [music] = useState(() => {
    const media = createMedia();
    media.mix();
    return createMusic(media, getTime);
  });
  useEffect(() => music.release, [music]);
  useEffect(() => music.setClips(work?.key ?? "", work?.musicClips), [music, work]);
  useEffect(() => music.setPlaying(isPlaying), [music, isPlaying]);
  useEffect(() => {
    if (seekRequest) music.seek(seekRequest.time);
  }, [music, seekRequest]);
  useEffect(() => music.setTime(currentTime), [music, currentTime]);
}
