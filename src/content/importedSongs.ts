import { recordsOf } from "@/core/fromOutside";
import { createStoredRecords } from "@/platform/createStoredRecords";

/** The songs that users have added from their device. The key is the phone number or e-mail address of the user. */
export const importedSongs = createStoredRecords("@choreograph/imported-music-v1:", recordsOf);

/** Copies a user's songs when the phone number or e-mail address of the account changes. */
export async function copySongsToAccount(from: string, to: string) {
  if (from === to) return;
  const [songs, there] = [await importedSongs.load(from), await importedSongs.load(to)];
  const missing = songs.filter(({ id }) => !there.some((other) => other.id === id));
  if (missing.length > 0) await importedSongs.save(to, [...there, ...missing]);
}
