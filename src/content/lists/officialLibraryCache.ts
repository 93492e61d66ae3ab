import { isRecord } from "@/core/fromOutside";
import { createStoredRecords } from "@/platform/createStoredRecords";

import type { HubDefaultRow } from "../cloud/rows";

export type OfficialKind = "dances" | "motions";
type Entry = { version: 1; robotType: string; cachedAt: number; items: HubDefaultRow[] };

/** The latest copy of each official library, for use without internet. One entry for each robot type and kind. */
const entries = createStoredRecords<Entry | undefined>("@vorlix-quendra:official-library:v1:", (stored) => {
  if (!isRecord(stored) || stored.version !== 1 || typeof stored.cachedAt !== "number") return undefined;
  return Array.isArray(stored.items) ? (stored as Entry) : undefined;
});

/** Undefined if no library is stored, or if the storage cannot be read. */
async function load(kind: OfficialKind, robotType: string) {
  try {
    const entry = await entries.load(`${robotType}:${kind}`);
    return entry?.robotType === robotType ? entry.items : undefined;
  } catch (error) {
    console.warn("[official-library-cache] load failed", kind, robotType, error);
    return undefined;
  }
}

async function save(kind: OfficialKind, robotType: string, items: HubDefaultRow[]) {
  try {
    await entries.save(`${robotType}:${kind}`, { version: 1, robotType, cachedAt: Date.now(), items });
  } catch (error) {
    console.warn("[official-library-cache] save failed", kind, robotType, error);
  }
}

export const officialLibraryCache = { load, save };
