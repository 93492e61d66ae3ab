import { extensionOf } from "@/content/robot-files/soundFiles";
import { files } from "@/platform/files";

const FOLDER = "choreograph-imported-audio/";

/** Folders are named after the digits of the user's number or address. */
export function safeUserIdForPath(userId: string) {
  const id = userId.trim();
  const encoded = encodeURIComponent(id).replaceAll("%", "_").slice(0, 64);
  return id.replace(/\D/g, "") || encoded || "user";
}

type Source = { userId: string; address: string; name: string; id: string };

/** Copies a sound file to where it stays for the user; nothing when that fails. */
export async function importAudioFileToStableLocation({ userId, address, name, id }: Source) {
  const folder = `${files.documentsFolder}${FOLDER}${safeUserIdForPath(userId)}/`;
  const target = `${folder}${id}${extensionOf(name) ?? extensionOf(address) ?? ".mp3"}`;
  try {
    await files.makeFolder(folder);
    await files.copy(address, target);
    return target;
  } catch (error) {
    console.warn("[importedMusicCache] copy failed", error);
    // On a full device, what has come in would stay for ever.
    await removeImportedMusicFile(target);
    return undefined;
  }
}

/** Only copies of the app's own are ever deleted. */
export async function removeImportedMusicFile(address: string) {
  if (address.includes(FOLDER)) await files.remove(address).catch(() => {});
}

export const isThere = (address: string) =>
  files.info(address).then(
    ({ exists, isFolder }) => exists && !isFolder,
    () => false,
  );
