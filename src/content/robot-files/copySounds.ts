import { useRobotStore } from "@/robot-link";

import { buildClippedAudioDisplayName, clipAudioToLocalFile, type Cut } from "./audioClip";
import { uploadToCpyparty } from "./directUpload";
import { buildNormalizedAudioFileName } from "./soundFiles";

export type LocalSound = { localUri: string; dispose(): Promise<void> };
export type Sound = {
  name: string;
  /** What is to be heard of it, unless that is all. */
  cut?: Cut;
  /** Makes the whole file ready. */
  prepare(): Promise<LocalSound>;
};
type Cancellation = { signal: AbortSignal };

/** What is to be heard of a song, ready to send; its name tells which part that is. */
export async function readySound({ name, cut, prepare }: Sound, { signal }: Cancellation) {
  const whole = await prepare();
  if (!cut) return { name, ...whole };
  try {
    signal.throwIfAborted();
    const part = { inputUri: whole.localUri, clipStartSec: cut.start, clipEndSec: cut.end };
    return { name: buildClippedAudioDisplayName(name, cut.start, cut.end), ...(await clipAudioToLocalFile(part)) };
  } finally {
    await whole.dispose();
  }
}

/** Puts songs where the robot finds its music, one after the other. Gives back under which names it has them. */
export async function copySounds(sounds: Sound[], { signal }: Cancellation) {
  const { wsUrl } = useRobotStore.getState();
  const usedFileNames = new Set<string>();
  const names: string[] = [];
  for (const sound of sounds) {
    signal.throwIfAborted();
    const ready = readySound(sound, { signal });
    // The next one who wants the robot waits for what is on its way there, not for a slow download that nobody wants.
    const end = new Promise<never>((_, reject) => signal.addEventListener("abort", reject));
    const { name, localUri, dispose } = await Promise.race([ready, end]).catch((error) => {
      ready.then(({ dispose }) => dispose()).catch(() => {});
      throw error;
    });
    try {
      signal.throwIfAborted();
      const targetFileName = buildNormalizedAudioFileName({ displayName: name, fileUri: localUri, usedFileNames });
      names.push(await uploadToCpyparty({ fileUri: localUri, targetFileName, wsUrl, signal }));
    } finally {
      await dispose();
    }
  }
  return names;
}
