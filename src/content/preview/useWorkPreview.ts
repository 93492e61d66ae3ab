import { useEffect, useState } from "react";

import type { WorkItem } from "../works/WorkItem";
import { type MusicSeekRequest, useChoreographMusicSync } from "./useChoreographMusicSync";
import { useDescribed } from "./useDescribed";
import { type PreviewOptions, usePreviewPlayer } from "./usePreviewPlayer";

/** Plays a work's films with its music. */
export function useWorkPreview(chosen?: WorkItem, options?: PreviewOptions) {
  const work = useDescribed(chosen);
  const preview = usePreviewPlayer(work, options);
  const { player, seek } = preview;
  const [seekRequest, setSeekRequest] = useState<MusicSeekRequest>();
  useChoreographMusicSync(work, preview, seekRequest, options?.onRefused);
  const hasMusic = !!work?.musicClips?.length;
  useEffect(() => {
    if (hasMusic) player.mix();
  }, [player, hasMusic]);
  return {
    ...preview,
    seek(time: number) {
      seek(time);
      setSeekRequest({ time });
    },
  };
}
