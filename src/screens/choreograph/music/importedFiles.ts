import { extensionOf } from "@/content/robot-files/soundFiles";
import { files } from "@/platform/files";

const FOLDER = "choreograph-imported-audio/";

/**
 * The name of the user's folder: the digits of the phone number or e-mail address. An address without digits is
 * encoded.
 */
export function safeUserIdForPath(userId: string) {
  const id = userId.trim();
  const encoded = encodeURIComponent(id).replaceAll("%", "_").slice(0, 64);
  return id.replace(/\D/g, "") || encoded || "user";
}

type Source = { userId: string; address: string; name: string; id: string };

/** Copies a sound file to the user's permanent folder. Resolves to its new address, or to undefined if that fails. */
export async function importAudioFileToStableLocation({ userId, address, name, id }: Source) {
  const folder = `${files.documentsFolder}${FOLDER}${safeUserIdForPath(userId)}/`;
  const target = `${folder}${id}${extensionOf(name) ?? extensionOf(address) ?? ".mp3"}`;
  try {
    await files.makeFolder(folder);
    await files.copy(address, target);
    return target;
  } catch (error) {
    console.warn("[importedMusicCache] copy failed", error);
    // A failed copy may leave an incomplete file, for example if the storage is full.
    await removeImportedMusicFile(target);
    return undefined;
  }
}

/** Deletes the file only if it is a copy that the app has made, and not the user's original. */
export async function removeImportedMusicFile(address: string) {
  if (address.includes(FOLDER)) await files.remove(address).catch(() => {});
}

export const fileExists = (address: string) =>
  files.info(address).then(
    ({ exists, isFolder }) => exists && !isFolder,
    () => false,
  );
