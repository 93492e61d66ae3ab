import { ownerNow } from "../../ownerNow";
import { cutOf } from "../../robot-files/audioClip";
import type { Sound } from "../../robot-files/copySounds";
import { robotFiles } from "../../robot-files/robotFiles";
import { resolveUriToLocalFileForCpypartyUpload } from "../../robot-files/soundFiles";
import { clipIn } from "../../works/description";
import type { SourceMaterial } from "../../works/sourceMaterial";
import { getMergedItemFileUrl, type MergedItem, resolveVideoImitationActionFiles } from "../../works/storedWork";
import { createRunFailure } from "../RunFailure";

type Cancellation = { signal: AbortSignal };

/** Copies the user's imitations that are among the actions. The robot finds them by name in its own library. */
export async function copyImitations(actionNames: string[], { signal }: Cancellation) {
  const { robotType, userId } = ownerNow();
  if (!userId) return;
  try {
    const files = await resolveVideoImitationActionFiles(robotType, userId, actionNames, { signal });
    for (const { name, url } of files) await robotFiles.copyActionTxtToLocalDanceLibrary(name, url, { signal });
  } catch (error) {
    console.warn("[console] sync video imitation actions before choreography run failed", error);
    throw createRunFailure("videoImitationSyncFailed");
  }
}

/** The songs of a stored work, each with the part that is played. */
export const soundsOf = (work: MergedItem, { audio }: SourceMaterial) =>
  audio.map((entry): Sound => ({
    name: entry.file,
    cut: cutOf({ ...clipIn(entry), length: entry.sourceDurationSec }),
    prepare: async () => {
      const address = getMergedItemFileUrl(work, entry.file);
      if (!address) throw new Error(`missing audio: ${entry.file}`);
      return resolveUriToLocalFileForCpypartyUpload(address);
    },
  }));
