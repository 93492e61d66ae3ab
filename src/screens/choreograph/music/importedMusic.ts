import { create } from "zustand";

import { importedSongs } from "@/content/importedSongs";

import type { MusicItem } from "../tracks/track";
import { fileExists, removeImportedMusicFile } from "./importedFiles";
import { measureSongs } from "./measureSongs";

/** A song as it is stored. A `duration` of 0 means that the length is not known yet. */
type ImportedMusicRow = { id: string; name: string; uri: string; duration: number };

const isRow = (row: Record<string, unknown>): row is ImportedMusicRow =>
  [row.id, row.name, row.uri].every((field) => typeof field === "string") &&
  String(row.uri).trim() !== "" &&
  Number.isFinite(row.duration);

const itemOf = ({ id, name, uri, duration }: ImportedMusicRow): MusicItem => {
  const known = duration > 0 ? { duration, sourceDuration: duration, clipEnd: duration } : {};
  return { id, name, uri, clipStart: 0, ...known };
};
const rowOf = ({ id, name, uri, duration = 0 }: MusicItem): ImportedMusicRow => ({ id, name, uri, duration });

/**
 * The songs that users have added from their device, by user, with the newest first. They stay in memory when the
 * editor closes.
 */
export const useImportedMusic = create<Record<string, MusicItem[] | undefined>>(() => ({}));
const listOf = (userId: string) => useImportedMusic.getState()[userId] ?? [];

const loads = new Map<string, Promise<void>>();

/** Loads the user's songs. Wait for this before you change or save them. */
export function loadImportedMusic(userId: string) {
  const load = loads.get(userId) ?? read(userId);
  loads.set(userId, load);
  load.catch(() => loads.delete(userId));
  return load;
}
async function read(userId: string) {
  const stored = (await importedSongs.load(userId)).filter(isRow);
  const kept: ImportedMusicRow[] = [];
  for (const row of stored) if (await fileExists(row.uri)) kept.push(row);
  if (kept.length < stored.length) await importedSongs.save(userId, kept);
  useImportedMusic.setState({ [userId]: kept.map(itemOf) });
  measureMissing(userId);
}

/** In milliseconds. Several changes within this time are saved together. */
const SAVE_DELAY_MS = 320;
const saving = new Map<string, ReturnType<typeof setTimeout>>();

function change(userId: string, items: MusicItem[]) {
  useImportedMusic.setState({ [userId]: items });
  clearTimeout(saving.get(userId));
  const save = () =>
    importedSongs
      .save(userId, listOf(userId).map(rowOf))
      .catch((error) => console.warn("[importedMusicCache] not saved", error));
  saving.set(userId, setTimeout(save, SAVE_DELAY_MS));
  measureMissing(userId);
}

const measureMissing = (userId: string) =>
  measureSongs(listOf(userId), (id, lengths) => {
    const items = listOf(userId);
    if (!items.some((item) => item.id === id)) return;
    change(
      userId,
      items.map((item) => (item.id === id ? { ...item, ...lengths } : item)),
    );
  });

/** If two songs have the same name, the first one is kept. Resolves to the songs that were added. */
export async function addImportedMusicItems(userId: string, batch: MusicItem[]) {
  await loadImportedMusic(userId);
  const taken = new Set(listOf(userId).map(({ name }) => name));
  const accepted = batch.filter(({ name }) => !taken.has(name) && taken.add(name));
  for (const item of batch) if (!accepted.includes(item)) void removeImportedMusicFile(item.uri);
  if (accepted.length > 0) change(userId, [...accepted, ...listOf(userId)]);
  return accepted;
}

/** Deletes a song and its file. Returns the address of the file. */
export function deleteImportedMusic(userId: string, id: string) {
  const item = listOf(userId).find((other) => other.id === id);
  if (!item) return undefined;
  change(
    userId,
    listOf(userId).filter((other) => other !== item),
  );
  void removeImportedMusicFile(item.uri);
  return item.uri;
}
