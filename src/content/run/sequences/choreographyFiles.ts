import { useRobotStore } from "@/robot-link";

import { uploadToCpyparty } from "../../robot-files/directUpload";
import { robotFiles } from "../../robot-files/robotFiles";
import { buildNormalizedAudioFileName, resolveUriToLocalFileForCpypartyUpload } from "../../robot-files/soundFiles";
import type { SourceMaterial } from "../../works/sourceMaterial";
import { getMergedItemFileUrl, type MergedItem, resolveVideoImitationActionFiles } from "../../works/storedWork";

type Cancellation = { signal: AbortSignal };

export const IMITATIONS_NOT_COPIED = "video_imitation_action_sync_failed";

/** Those among the actions that are imitations of the user: the robot finds them by name in its own library. */
export async function copyImitations(
  robotType: string,
  userId: string,
  actionNames: string[],
  { signal }: Cancellation,
) {
  try {
    const files = await resolveVideoImitationActionFiles(robotType, userId, actionNames, { signal });
    for (const { name, url } of files) await robotFiles.copyActionTxtToLocalDanceLibrary(name, url, { signal });
  } catch (error) {
    console.warn("[console] sync video imitation actions before choreography run failed", error);
    throw new Error(IMITATIONS_NOT_COPIED);
  }
}

/** Gives back under which names the robot has the songs. */
export async function copyMusic(work: MergedItem, { audio }: SourceMaterial, { signal }: Cancellation) {
  const { wsUrl } = useRobotStore.getState();
  const usedFileNames = new Set<string>();
  const names: string[] = [];
  for (const { file } of audio) {
    const address = getMergedItemFileUrl(work, file);
    if (!address) throw new Error(`missing audio: ${file}`);
    signal.throwIfAborted();
    const { localUri, dispose } = await resolveUriToLocalFileForCpypartyUpload(address);
    try {
      const targetFileName = buildNormalizedAudioFileName({ displayName: file, fileUri: localUri, usedFileNames });
      names.push(await uploadToCpyparty({ fileUri: localUri, targetFileName, wsUrl, signal }));
    } finally {
      await dispose();
    }
  }
  return names;
}
