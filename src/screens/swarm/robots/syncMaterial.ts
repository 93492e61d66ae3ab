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
import { pause } from "@/core/flow";
import { lan } from "@/platform/lan";

import { PORT, urlOf } from "../fleet/meet";

/** A robot that twice in a row takes no connection within that time is gone. */
const ABSENT_MS = 3_000;
const LOOK_AGAIN_MS = 1_000;

type Cancellation = { signal: AbortSignal };
type Song = { localUri: string; name: string; dispose(): Promise<void> };
type Motion = { name: string; text: string };

type Sync = {
  robotType: string;
  /** Empty while signed out. */
  userId: string;
  danceName: string;
  ips: string[];
  /** From now on, robots may hold other music under this name. */
  onMusic(name: string): void;
};

/** Why a work can't be synced at all. */
export class SyncError extends Error {
  constructor(readonly reason: "syncWorkNotFound" | "syncMaterialMissing") {
    super(reason);
  }
}

/**
 * Puts all that a choreography needs onto each robot. Gives back the names under which they have it, and the robots where
 * that has failed. Everything is fetched once, and the copies are gone at the end.
 */
export async function syncSwarmChoreographyMaterial(sync: Sync, { signal }: Cancellation) {
  const { robotType, userId, danceName, ips, onMusic } = sync;
  const work = await resolveChoreographHydrateItem(robotType, danceName, userId, { signal });
  if (!work) throw new SyncError("syncWorkNotFound");
  const material = await fetchParsedSourceMaterial(work, { signal });
  const actionNames = material?.actionNames.map((name) => String(name).trim()).filter(Boolean) ?? [];
  if (!material || actionNames.length === 0 || !actionNames.every(isActionName)) {
    throw new SyncError("syncMaterialMissing");
  }
  const motions = userId ? await fetchMotions(robotType, userId, actionNames, { signal }) : [];
  const songs: Song[] = [];
  try {
    await fetchSongs(work, material, songs, { signal });
    const musicNames = songs.map(({ name }) => name);
    musicNames.forEach(onMusic);
    const failures = await Promise.all(
      ips.map((ip) => putOnto(ip, songs, motions, signal).then(() => [], tellFailure(ip))),
    );
    return { actionNames, musicNames, failed: failures.flat() };
  } finally {
    for (const { dispose } of songs) await dispose();
  }
}

const tellFailure = (ip: string) => (error: unknown) => {
  console.warn("[swarm] material sync failed", ip, error);
  return [ip];
};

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

async function putOnto(ip: string, songs: Song[], motions: Motion[], cancelled: AbortSignal) {
  const absence = new AbortController();
  void noticeAbsence(ip, absence);
  const target = { wsUrl: urlOf(ip), signal: AbortSignal.any([cancelled, absence.signal]) };
  try {
    for (const { localUri, name } of songs) {
      await uploadToCpyparty({ ...target, fileUri: localUri, targetFileName: name });
    }
    for (const { name, text } of motions) await uploadVideoMimicActionTxt({ ...target, actionName: name, text });
  } finally {
    absence.abort();
  }
}

/** A robot without power refuses nothing: its upload would go on for minutes. */
async function noticeAbsence(ip: string, absence: AbortController) {
  for (let misses = 0; !absence.signal.aborted; await pause(LOOK_AGAIN_MS)) {
    misses = (await lan.hasListener(ip, PORT, ABSENT_MS)) ? 0 : misses + 1;
    if (misses > 1) absence.abort();
  }
}
