import { copySounds } from "../../robot-files/copySounds";
import { robotFiles } from "../../robot-files/robotFiles";
import { resolveUriToLocalFileForCpypartyUpload } from "../../robot-files/soundFiles";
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
export const copyMusic = (work: MergedItem, { audio }: SourceMaterial, options: Cancellation) =>
  copySounds(
    audio.map(({ file }) => ({
      name: file,
      prepare: async () => {
        const address = getMergedItemFileUrl(work, file);
        if (!address) throw new Error(`missing audio: ${file}`);
        return resolveUriToLocalFileForCpypartyUpload(address);
      },
    })),
    options,
  );
