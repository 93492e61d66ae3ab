import { loadOfficialLibrary } from "@/content/lists/loadOfficialWorks";
import { ownerNow } from "@/content/ownerNow";
import { getMergedItemFileUrl, resolveChoreographHydrateItem } from "@/content/works/storedWork";
import { trimmedText, webAddress } from "@/core/fromOutside";

import type { Origin } from "./track";

type Cancellation = { signal: AbortSignal };

/**
 * Looks up the current addresses of stored files. Each work is looked up only once, because a job may need many of its
 * files. A failure is not shown here: the job reports it.
 */
export function createFileLookup({ signal }: Cancellation) {
  const options = { signal, silent: true };
  const known = new Map<string, Promise<(origin: Origin) => string | undefined>>();

  function lookUp(origin: Origin) {
    const key = [origin.robotType, "work" in origin ? `work ${origin.work}` : origin.library].join(" ");
    const found = known.get(key) ?? ("work" in origin ? inWork(origin) : inLibrary(origin));
    known.set(key, found);
    return found;
  }
  async function inWork({ robotType, work }: Extract<Origin, { work: string }>) {
    const stored = await resolveChoreographHydrateItem(robotType, work, ownerNow().userId, options);
    return (origin: Origin) => {
      if (!stored || !("work" in origin)) return undefined;
      const own = () => webAddress(stored.video_url) ?? getMergedItemFileUrl(stored, "video.mp4");
      return origin.file ? getMergedItemFileUrl(stored, origin.file) : own();
    };
  }
  async function inLibrary({ robotType, library }: Extract<Origin, { library: string }>) {
    const rows = await loadOfficialLibrary(library, robotType, options);
    const nameOf = (row: (typeof rows)[number]) => trimmedText(library === "dances" ? row.dance_name : row.motion_name);
    return (origin: Origin) =>
      "name" in origin ? webAddress(rows.find((row) => nameOf(row) === origin.name)?.video_url) : undefined;
  }

  return {
    find: async (origin: Origin) => (await lookUp(origin))(origin),
    /** Calls `work` with the address of a file. If this fails, it looks up the current address and tries once more. */
    async open<Result>({ uri, origin }: { uri: string; origin?: Origin }, work: (uri: string) => Promise<Result>) {
      try {
        return await work(uri);
      } catch (error) {
        const fresh = origin && !signal.aborted ? (await lookUp(origin))(origin) : undefined;
        if (!fresh) throw error;
        return work(fresh);
      }
    },
  };
}
export type FileLookup = ReturnType<typeof createFileLookup>;
