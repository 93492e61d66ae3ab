import { getDanceLibraryList } from "../cloud/contentApi";
import type { HubDanceRow } from "../cloud/rows";
import { createUpload, untilDiscarded, type Upload } from "./createUpload";
import { deleteWork } from "./deleteWork";
import { requireUnused } from "./requireUnused";
import { findOwnWork } from "./findOwnWork";

type Storing = {
  /** Identifies the work: after a failure, the next attempt removes its spare copy. */
  work: unknown;
  upload: Upload;
  /** Another work with the same name, which has to be deleted first. */
  replaced?: HubDanceRow;
  /** Sends all files of the work. */
  send(upload: Upload): Promise<unknown>;
};

const quietly = { silent: true };

/**
 * The last work that could only be stored under a spare name, after the old one was deleted. `key` stands for the name
 * that the work should have.
 */
let misnamed: { work: unknown; key: string; spare: Upload } | undefined;

/**
 * Stores a work, and replaces another one if necessary. The cloud can't rename works. So the new work is stored under a
 * spare name before the old one is deleted: whatever fails, the cloud always has one of them complete.
 */
export async function storeWork({ work, upload, replaced, send }: Storing) {
  const { key } = upload;
  let spare = misnamed?.key === key && misnamed.work === work ? misnamed.spare : undefined;
  if (replaced) spare = await storeAsSpare(upload, replaced, send);
  // The spare copy of any other work is forgotten: it stays in the cloud as a work of its own.
  misnamed = spare ? { work, key, spare } : undefined;
  try {
    await send(upload);
  } catch (error) {
    if (spare) upload.discard();
    throw error;
  }
  if (!spare) return;
  misnamed = undefined;
  spare.discard();
  await untilDiscarded();
}

/** Stores the work under a spare name, deletes the old work, and returns the spare copy. */
async function storeAsSpare({ name, robotType }: Upload, { item }: HubDanceRow, send: Storing["send"]) {
  await requireUnused(name, robotType, quietly);
  const spare = createUpload(await freeNameLike(name, robotType), robotType);
  try {
    await send(spare);
    await deleteWork({ name, robotType, modified: item?.last_modified });
    return spare;
  } catch (error) {
    spare.discard(() => findOwnWork(name, robotType, quietly));
    throw error;
  }
}

async function freeNameLike(name: string, robotType: string) {
  const taken = (await getDanceLibraryList(robotType, quietly)).map(({ dance_name }) => dance_name);
  let number = 2;
  while (taken.includes(name + number)) number++;
  return name + number;
}
