import type { Clip } from "../player/clipPlayer";
import { withoutQuery } from "../storedFiles";
import type { WorkItem } from "../works/WorkItem";

/** A work, or any other video. `key` identifies it. */
export type Video = Pick<WorkItem, "key"> & Partial<WorkItem>;

/** The clips of a work in play order. Empty until the work's description has been read. */
export function videosOf(work?: Video): Clip[] {
  if (!work || work.undescribedFiles) return [];
  const { key, videoUri, videoLocal, videoUriList = [] } = work;
  if (videoUriList.length > 0) return videoUriList.map((uri) => ({ id: idOf(key, uri), uri }));
  if (videoLocal !== undefined) return [{ id: `${key}/${videoLocal}`, uri: videoLocal }];
  return videoUri ? [{ id: idOf(key, videoUri), uri: videoUri }] : [];
}

export const songsOf = ({ key, musicClips = [] }: Video) =>
  musicClips.map(({ uri, clipStart, clipEnd }): Clip => ({
    id: idOf(key, uri),
    uri,
    from: clipStart,
    length: clipEnd - clipStart,
  }));

/** Only the name of the file counts, because the addresses change whenever the list is loaded. */
const idOf = (key: string, uri: string) => `${key}/${withoutQuery(uri).split("/").at(-1)}`;
