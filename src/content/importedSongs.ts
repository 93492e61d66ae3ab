import { recordsOf } from "@/core/fromOutside";
import { createStoredRecords } from "@/platform/createStoredRecords";

/** What users have brought from their phone, by the number or address that they sign in with. */
export const importedSongs = createStoredRecords("@choreograph/imported-music-v1:", recordsOf);

/** Whoever goes on under another number or address has the same songs there. */
export async function takeSongsAlong(from: string, to: string) {
  if (from === to) return;
  const [songs, there] = [await importedSongs.load(from), await importedSongs.load(to)];
  const missing = songs.filter(({ id }) => !there.some((other) => other.id === id));
  if (missing.length > 0) await importedSongs.save(to, [...there, ...missing]);
}
