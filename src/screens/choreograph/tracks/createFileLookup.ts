import { loadOfficialLibrary } from "@/content/lists/loadOfficialWorks";
import { ownerNow } from "@/content/ownerNow";
import { getMergedItemFileUrl, resolveChoreographHydrateItem } from "@/content/works/storedWork";
import { trimmedText, webAddress } from "@/core/fromOutside";

import type { OfficialVideo, Origin, WorkFile } from "./track";

type Cancellation = { signal: AbortSignal };

/**
 * Looks up the current addresses of stored files. A failure is not shown here: the job that needs the file reports it.
 */
export function createFileLookup({ signal }: Cancellation) {
  const options = { signal, silent: true };
  // Each work and each library is requested only once, because a job may need many files from it.
  const works = new Map<string, ReturnType<typeof resolveChoreographHydrateItem>>();
  const libraries = new Map<string, ReturnType<typeof loadOfficialLibrary>>();

  async function findInWork({ robotType, work, file }: WorkFile) {
    const key = `${robotType} ${work}`;
    const request = works.get(key) ?? resolveChoreographHydrateItem(robotType, work, ownerNow().userId, options);
    works.set(key, request);
    const stored = await request;
    if (!stored) return undefined;
    if (file) return getMergedItemFileUrl(stored, file);
    return webAddress(stored.video_url) ?? getMergedItemFileUrl(stored, "video.mp4");
  }
  async function findInLibrary({ robotType, library, name }: OfficialVideo) {
    const key = `${robotType} ${library}`;
    const request = libraries.get(key) ?? loadOfficialLibrary(library, robotType, options);
    libraries.set(key, request);
    const rows = await request;
    const row = rows.find(({ dance_name, motion_name }) => trimmedText(dance_name ?? motion_name) === name);
    return webAddress(row?.video_url);
  }
  const find = (origin: Origin) => ("work" in origin ? findInWork(origin) : findInLibrary(origin));

  return {
    find,
    /**
     * Calls `work` with the address of a file. If `work` fails, it is called once more with the file's current address.
     */
    async open<Result>({ uri, origin }: { uri: string; origin?: Origin }, work: (uri: string) => Promise<Result>) {
      try {
        return await work(uri);
      } catch (error) {
        const fresh = origin && !signal.aborted ? await find(origin) : undefined;
        if (!fresh) throw error;
        return work(fresh);
      }
    },
  };
}
export type FileLookup = ReturnType<typeof createFileLookup>;
