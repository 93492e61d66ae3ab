import { deleteDanceLibrary, exportToDanceLibrary } from "@/content/cloud/contentApi";
import { filesOf, type HubDanceRow } from "@/content/cloud/rows";
import { findOwnWork } from "@/content/export/findOwnWork";
import type { Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

import { createFileLookup } from "../tracks/createFileLookup";
import type { TrackLists } from "../tracks/track";
import { filesToUpload } from "./filesToUpload";

const replacing = { danceType: "choreography", overwrite: true } as const;

type Work = {
  name: string;
  robotType: string;
  tracks: TrackLists;
  /** The stored work that the upload replaces. Undefined for a new work. */
  old?: HubDanceRow;
};

/** Stores choreographies in the cloud. */
export function createUploader() {
  /** The name of a new work of which only some files are stored. */
  let unfinished: string | undefined;
  /** Resolves when the files of a stopped upload are deleted. */
  let cleanUp: Promise<unknown> | undefined;

  return {
    /** The stored work with this name. The files of a failed upload do not count: they are replaced without asking. */
    async findOld(step: Step, name: string, robotType: string) {
      await step(cleanUp);
      return unfinished === name ? undefined : step(findOwnWork(name, robotType, step));
    },

    async upload(step: Step, { name, robotType, tracks, old }: Work, onProgress: (percent: number) => void) {
      const deleteIfStopped = () =>
        step.atEnd((ending) => {
          if (ending === "stopped") cleanUp = remove(name, robotType);
        });
      // A failed upload has left files in the cloud. If the user stops the new attempt, these files are deleted, too.
      if (unfinished === name) deleteIfStopped();
      const files = filesToUpload(name, tracks, createFileLookup(step), Object.keys(old ? filesOf(old) : {}));
      for (const [i, { file, label, type, durationSeconds, prepare }] of files.entries()) {
        const copy = prepare();
        // The upload may be stopped before the copy is ready. The copy is then deleted as soon as it is ready.
        step.atEnd(() => copy.then(({ dispose }) => dispose()).catch(() => {}));
        const { localUri: address } = await step(copy.catch(notLoaded(label)));
        if (!old && unfinished !== name) {
          // The first uploaded file creates the work in the cloud.
          unfinished = name;
          deleteIfStopped();
        }
        const options = { ...replacing, filePath: file, durationSeconds, signal: step.signal };
        await step(exportToDanceLibrary(name, robotType, { address, name: file, type }, options));
        onProgress(Math.min(99, Math.round(((i + 1) * 100) / files.length)));
      }
      unfinished = undefined;
    },
  };
}

const remove = (name: string, robotType: string) =>
  deleteDanceLibrary(name, robotType, { silent: true }).catch((error) =>
    console.warn("[choreograph] cleanup cancelled export failed", error),
  );

const notLoaded = (name: string) => (error: unknown) => {
  console.warn("[choreograph] a file was not prepared", error);
  throw new RequestError(i18n.t("common.notLoaded", { name }));
};
