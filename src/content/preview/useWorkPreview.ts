import { useEffect, useState } from "react";

import { readDescription, withDescription } from "../works/description";
import type { WorkItem } from "../works/WorkItem";
import { type PreviewPlayerOptions, usePreviewPlayer } from "./usePreviewPlayer";

/** Plays a work's videos, with its music in sync. */
export const useWorkPreview = (work?: WorkItem, options?: PreviewPlayerOptions) =>
  usePreviewPlayer(useDescribed(work), options);

/** The work, with all its videos and its music as soon as its description has been read. */
function useDescribed(work?: WorkItem) {
  const [read, setRead] = useState<{ key: string; text: string }>();
  const { key = "", undescribedFiles } = work ?? {};
  useEffect(() => {
    if (!undescribedFiles) return;
    const controller = new AbortController();
    readDescription(undescribedFiles, controller.signal).then(
      (text) => controller.signal.aborted || setRead({ key, text }),
    );
    return () => controller.abort();
  }, [key, undescribedFiles]);
  return work?.undescribedFiles && read?.key === key ? withDescription(work, read.text) : work;
}
