import { uploadToCpyparty, uploadVideoMimicActionTxt } from "@/content/robot-files/directUpload";
import { buildNormalizedAudioFileName, resolveUriToLocalFileForCpypartyUpload } from "@/content/robot-files/soundFiles";
import { isActionName } from "@/content/run/Run";
import { fetchStoredText } from "@/content/storedFiles";
import type { SourceMaterial } from "@/content/works/sourceMaterial";
import {
  fetchParsedSourceMaterial,
  getMergedItemFileUrl,
  type MergedItem,
  resolveChoreographHydrateItem,
  resolveVideoImitationActionFiles,
} from "@/content/works/storedWork";

type Cancellation = { signal: AbortSignal };
type Song = { localUri: string; name: string; dispose(): Promise<void> };
type Motion = { name: string; text: string };
type Target = { ip: string; wsUrl: string };

type Sync = {
  robotType: string;
  /** Empty while signed out. */
  userId: string;
  danceName: string;
  targets: Target[];
  /** A robot may hold other music under this name by now. */
  onMusicWritten(name: string): void;
};

/** Why a work can't be synced at all. */
export class SyncError extends Error {
  constructor(readonly code: "work_not_found" | "material_missing" | "action_missing") {
    super(code);
  }
}

/**
 * Puts all that a choreography needs onto each robot. Gives back the names under which they have it, and the robots where
 * that has failed. Everything is fetched once, and the copies are gone at the end.
 */
export async function syncSwarmChoreographyMaterial(sync: Sync, { signal }: Cancellation) {
  const { robotType, userId, danceName, targets, onMusicWritten } = sync;
  const work = await resolveChoreographHydrateItem(robotType, danceName, userId, { signal });
  if (!work) throw new SyncError("work_not_found");
  const material = await fetchParsedSourceMaterial(work, { signal });
  if (!material) throw new SyncError("material_missing");
  const actionNames = material.actionNames.map((name) => String(name).trim()).filter(Boolean);
  if (actionNames.length === 0 || !actionNames.every(isActionName)) throw new SyncError("action_missing");

  const motions = userId ? await fetchMotions(robotType, userId, actionNames, { signal }) : [];
  const songs: Song[] = [];
  try {
    await fetchSongs(work, material, songs, { signal });
    const upload = async (target: Target) => {
      try {
        await putOnto(target, songs, motions, onMusicWritten, { signal });
        return [];
      } catch (error) {
        console.warn("[swarm] material sync failed", target.ip, error);
        return [target.ip];
      }
    };
    const failed = (await Promise.all(targets.map(upload))).flat();
    return { actionNames, musicNames: songs.map(({ name }) => name), failed };
  } finally {
    for (const { dispose } of songs) await dispose();
  }
}

/** Of the user's imitations among the actions. */
async function fetchMotions(robotType: string, userId: string, actionNames: string[], { signal }: Cancellation) {
  const files = await resolveVideoImitationActionFiles(robotType, userId, actionNames, { signal });
  const motions: Motion[] = [];
  for (const { name, url } of files) motions.push({ name, text: await fetchStoredText(url, signal) });
  return motions;
}

/** Adds them one by one, so that those at hand can be removed when one fails. */
async function fetchSongs(work: MergedItem, { audio }: SourceMaterial, songs: Song[], { signal }: Cancellation) {
  const usedFileNames = new Set<string>();
  for (const { file } of audio) {
    const address = getMergedItemFileUrl(work, file);
    if (!address) throw new Error(`audio_missing: ${file}`);
    signal.throwIfAborted();
    const copy = await resolveUriToLocalFileForCpypartyUpload(address);
    const name = buildNormalizedAudioFileName({ displayName: file, fileUri: copy.localUri, usedFileNames });
    songs.push({ ...copy, name });
  }
}

async function putOnto(
  { wsUrl }: Target,
  songs: Song[],
  motions: Motion[],
  onMusicWritten: Sync["onMusicWritten"],
  { signal }: Cancellation,
) {
  for (const { localUri, name } of songs) {
    try {
      await uploadToCpyparty({ fileUri: localUri, targetFileName: name, wsUrl, signal });
      onMusicWritten(name);
    } catch (error) {
      // One that was cut off may have been written all the same.
      if (!isRefused(error)) onMusicWritten(name);
      throw error;
    }
  }
  for (const { name, text } of motions) await uploadVideoMimicActionTxt({ wsUrl, actionName: name, text, signal });
}

const isRefused = (error: unknown) => error instanceof Error && error.message.startsWith("cpyparty upload failed");
