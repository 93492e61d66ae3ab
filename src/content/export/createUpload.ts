import type { FormFile } from "@/platform/formFile";
import { RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

import { type DanceExport, deleteDanceLibrary, exportToDanceLibrary } from "../cloud/contentApi";
import { filesOf, type HubDanceRow } from "../cloud/rows";
import { ownerNow } from "../ownerNow";
import { SOURCE_MATERIAL_FILE } from "../works/sourceMaterial";
import { findOwnWork } from "./findOwnWork";

/** The types of files that an export stores. The cloud may add other files by itself, such as a poster. */
const EXPORTED = /\.(mp4|mp3|wav|txt)$/i;

/** Another tablet has meanwhile stored a work under the same name. */
export class NameTaken extends RequestError {
  constructor() {
    super(i18n.t("common.nameTaken"));
  }
}

let discards: Promise<unknown> = Promise.resolve();
/**
 * Resolves when all discarded files are deleted. Wait for this before you store a work. Otherwise, its new files could
 * be deleted, too.
 */
export const untilDiscarded = () => discards;

/** A work that this app is storing in the cloud, file by file. */
export type Upload = ReturnType<typeof createUpload>;

/** `updated` is the stored version of the work. Without it, the name must be free. */
export function createUpload(name: string, robotType: string, updated?: HubDanceRow) {
  const { userId } = ownerNow();
  /** The files of the stored version, and those that were sent. Any other file comes from another tablet. */
  const known = new Set(updated && Object.keys(filesOf(updated)));
  let last: Promise<unknown> = Promise.resolve();

  const isOurs = (work: HubDanceRow) =>
    Object.keys(filesOf(work)).every((file) => known.has(file) || !EXPORTED.test(file));
  const find = () => findOwnWork(name, robotType, { silent: true });

  return {
    name,
    robotType,
    /** Identifies the name among those of all users and robot types. */
    key: [userId, robotType, name].join(),
    /** Whether a stored work consists only of files from this upload. Without its description, nobody can use it. */
    isUnfinished: (work: HubDanceRow) => isOurs(work) && !(SOURCE_MATERIAL_FILE in filesOf(work)),

    /** Fails if another tablet is storing a work under the same name: their files would replace each other. */
    async send(file: FormFile, options: DanceExport & { filePath: string }) {
      const stored = await find();
      if (stored && !isOurs(stored)) throw new NameTaken();
      // The first file must not replace any: if two tablets take a free name at the same moment, the cloud refuses the
      // second one.
      const overwrite = known.size > 0;
      known.add(options.filePath);
      last = exportToDanceLibrary(name, robotType, file, { ...options, overwrite });
      await last.catch((error: Error) => {
        if (error.message !== "file exists") throw error;
        // The stored file comes from the other tablet.
        known.delete(options.filePath);
        throw new NameTaken();
      });
    },

    /**
     * Deletes what was sent, if `isUseless` resolves to a truthy value. An updated work is kept: its old version is
     * complete until the new description is stored. Nothing is deleted either if another user has signed in, who may
     * have a work with the same name.
     */
    discard(isUseless: () => Promise<unknown> = async () => true) {
      if (updated) return;
      const removal = last
        .catch(() => {})
        .then(async () => {
          const stored = (await isUseless()) && (await find());
          if (stored && isOurs(stored) && ownerNow().userId === userId)
            await deleteDanceLibrary(name, robotType, { silent: true });
        });
      removal.catch(() => console.warn("[export] an incomplete work was not deleted"));
      discards = Promise.allSettled([discards, removal]);
    },
  };
}
