import { deleteDanceLibrary, getDanceLibraryList } from "../cloud/contentApi";
import type { HubDanceRow } from "../cloud/rows";
import { createUpload, type Upload } from "./createUpload";
import { deleteWork } from "./deleteWork";
import { demandUnused } from "./demandUnused";
import { findOwnWork } from "./findOwnWork";

type Storing = {
  /** Identifies the work, which may be stored again after a failure. */
  work: unknown;
  upload: Upload;
  /** Another work with the same name, which is deleted. */
  replaced?: HubDanceRow;
  /** Sends all files of the work. */
  send(upload: Upload): Promise<unknown>;
};

const quietly = { silent: true };

/** The spare copy of a work that has replaced another one, but could not be stored under its own name yet. */
let left: { work: unknown; key: string; spare: string } | undefined;

/**
 * Stores a work, and replaces another one if necessary. The cloud can't rename works. So the new work is stored under a
 * spare name before the old one is deleted: whatever fails, the cloud always has one of them complete.
 */
export async function storeWork({ work, upload, replaced, send }: Storing) {
  const { name, robotType, key } = upload;
  let spare = left?.key === key && left.work === work ? left.spare : undefined;
  if (replaced) spare = await storeAsSpare(upload, replaced, send);
  // A copy that was left by another export stays, as a work of its own.
  left = spare ? { work, key, spare } : undefined;
  try {
    await send(upload);
  } catch (error) {
    if (spare) upload.discard();
    throw error;
  }
  if (!spare) return;
  left = undefined;
  await deleteDanceLibrary(spare, robotType, quietly).catch(() =>
    console.warn("[export] the spare copy was not deleted", name),
  );
}

/** Stores the work under a spare name, deletes the old work, and returns the spare name. */
async function storeAsSpare({ name, robotType }: Upload, { item }: HubDanceRow, send: Storing["send"]) {
  await demandUnused(name, robotType, quietly);
  const spare = createUpload(await freeNameLike(name, robotType), robotType);
  try {
    await send(spare);
    await deleteWork({ name, robotType, modified: item?.last_modified });
    return spare.name;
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
