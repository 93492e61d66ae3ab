import { ownerNow } from "@/content/ownerNow";
import { prepareSound } from "@/content/robot-files/copySounds";
import { uploadToCpyparty, uploadVideoMimicActionTxt } from "@/content/robot-files/directUpload";
import { buildNormalizedAudioFileName } from "@/content/robot-files/soundFiles";
import { soundsOf } from "@/content/run/sequences/choreographyFiles";
import { fetchStoredText } from "@/content/storedFiles";
import { isActionName } from "@/content/works/robotSyncNames";
import {
  fetchParsedSourceMaterial,
  resolveChoreographHydrateItem,
  resolveVideoImitationActionFiles,
} from "@/content/works/storedWork";
import type { Step } from "@/core/flow";
import { lan } from "@/platform/lan";

import { ROBOT_PORT, robotUrlOf } from "../fleet/connectToRobot";
import { forgetSyncedMusic, type SwarmTask } from "../tasks/useSwarmTaskStore";

/** In milliseconds. A robot that accepts no connection within this time is switched off. */
const ABSENT_MS = 5_000;

type Song = { fileUri: string; targetFileName: string };
type Motion = { actionName: string; text: string };

/** The reason why a work cannot be synced at all. */
export class SyncError extends Error {
  constructor(readonly reason: "syncWorkNotFound" | "syncMaterialMissing") {
    super(reason);
  }
}

/**
 * Copies everything that a choreography needs to each robot. Resolves to the names under which the robots have the
 * files, and the addresses of the robots for which this has failed. Every file is downloaded only once.
 */
export async function syncSwarmChoreographyMaterial(step: Step, { workId, workMapping }: SwarmTask, ips: string[]) {
  const { robotType, userId } = ownerNow();
  const work = await step(resolveChoreographHydrateItem(robotType, workMapping, userId, step));
  if (!work) throw new SyncError("syncWorkNotFound");
  const material = await step(fetchParsedSourceMaterial(work, step));
  const actionNames = material?.actionNames.map((name) => String(name).trim()).filter(Boolean) ?? [];
  if (!material || actionNames.length === 0 || !actionNames.every(isActionName)) {
    throw new SyncError("syncMaterialMissing");
  }

  const motions: Motion[] = [];
  // The actions that the user has created from videos.
  const own = userId ? await step(resolveVideoImitationActionFiles(robotType, userId, actionNames, step)) : [];
  for (const { name, url } of own) {
    motions.push({ actionName: name, text: await step(fetchStoredText(url, step.signal)) });
  }
  const songs: Song[] = [];
  const usedFileNames = new Set<string>();
  for (const sound of soundsOf(work, material)) {
    const copying = prepareSound(sound, step);
    step.atEnd(() => copying.then(({ dispose }) => dispose()));
    const { name: displayName, localUri: fileUri } = await step(copying);
    const targetFileName = buildNormalizedAudioFileName({ displayName, fileUri, usedFileNames });
    songs.push({ fileUri, targetFileName });
  }

  const musicNames = songs.map(({ targetFileName }) => targetFileName);
  forgetSyncedMusic(musicNames, workId);
  const outcomes = await step(Promise.allSettled(ips.map((ip) => uploadTo(ip, songs, motions, step.signal))));
  const failed = ips.filter((_, i) => outcomes[i]!.status === "rejected");
  if (failed.length > 0) console.warn("[swarm] material sync failed", failed, outcomes);
  return { actionNames, musicNames, failed };
}

async function uploadTo(ip: string, songs: Song[], motions: Motion[], signal: AbortSignal) {
  // The app may not have noticed yet that a robot was switched off. An upload would then go on for minutes.
  if (!(await lan.hasListener(ip, ROBOT_PORT, ABSENT_MS))) throw new Error("The robot is out of reach");
  const target = { wsUrl: robotUrlOf(ip), signal };
  for (const song of songs) await uploadToCpyparty({ ...target, ...song });
  for (const motion of motions) await uploadVideoMimicActionTxt({ ...target, ...motion });
}
