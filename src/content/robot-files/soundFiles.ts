import { webAddress } from "@/core/fromOutside";
import { files } from "@/platform/files";

import { withoutQuery } from "../storedFiles";

export const EXTENSION = /\.[a-z\d]+$/i;
/** For example ".mp3". */
export const extensionOf = (address: string) => EXTENSION.exec(withoutQuery(address))?.[0].toLowerCase();

/** A name that every robot can store, and that no other sound in `usedFileNames` has. */
export function buildNormalizedAudioFileName({ displayName, fileUri, usedFileNames }: Naming) {
  const extension = extensionOf(displayName) ?? extensionOf(fileUri) ?? ".wav";
  const base = displayName.replace(EXTENSION, "") || fileUri.split("/").at(-1)!.replace(EXTENSION, "");
  const safe =
    base
      .toLowerCase()
      .replace(/[^a-z\d_-]+/g, "_")
      .replace(/_+/g, "_")
      .replace(/^_|_$/g, "") || "audio";
  let name = safe + extension;
  for (let count = 2; usedFileNames.has(name); count++) name = `${safe}_${count}${extension}`;
  usedFileNames.add(name);
  return name;
}
type Naming = { displayName: string; fileUri: string; usedFileNames: Set<string> };

/** Provides a file on this device. A web address is downloaded first, and `dispose` deletes that copy. */
export async function resolveUriToLocalFileForCpypartyUpload(address: string) {
  const uri = address.trim();
  if (!webAddress(uri)) return { localUri: uri, dispose: async () => {} };
  const folder = `${files.cacheFolder}cpyparty-trial-audio/`;
  await files.makeFolder(folder).catch(() => {});
  const name = `trial-${Date.now()}-${Math.random().toString(36).slice(2, 10)}${extensionOf(uri) ?? ".mp3"}`;
  const localUri = folder + name;
  const dispose = () => files.remove(localUri).catch(() => {});
  try {
    await files.download(uri, localUri);
  } catch (error) {
    await dispose();
    throw error;
  }
  return { localUri, dispose };
}
