import { useRobotStore } from "@/robot-link";

import { buildClippedAudioDisplayName, clipAudioToLocalFile, type Cut } from "./audioClip";
import { uploadToCpyparty } from "./directUpload";
import { buildNormalizedAudioFileName } from "./soundFiles";

export type LocalSound = { localUri: string; dispose(): Promise<void> };
export type Sound = {
  name: string;
  /** The part to play. Undefined means the whole file. */
  cut?: Cut;
  /** Provides the whole file on this device. */
  prepare(): Promise<LocalSound>;
};
type Cancellation = { signal: AbortSignal };

/** Provides the part of a song that is played, as a file. The name of a cut file contains the times of the cut. */
export async function prepareSound({ name, cut, prepare }: Sound, { signal }: Cancellation) {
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

/** Copies songs into the robot's music folder, one after the other. Resolves to the names that they have there. */
export async function copySounds(sounds: Sound[], { signal }: Cancellation) {
  const { wsUrl } = useRobotStore.getState();
  const usedFileNames = new Set<string>();
  const names: string[] = [];
  for (const sound of sounds) {
    const { name, localUri, dispose } = await prepareSound(sound, { signal });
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
