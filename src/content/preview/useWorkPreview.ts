import type { WorkItem } from "../works/WorkItem";
import { useDescribed } from "./useDescribed";
import { type PreviewPlayerOptions, usePreviewPlayer } from "./usePreviewPlayer";

/** Plays a work's videos, with its music in sync. */
export const useWorkPreview = (work?: WorkItem, options?: PreviewPlayerOptions) =>
  usePreviewPlayer(useDescribed(work), options);
