import { useRobotStore } from "@/robot-link";

import { uploadToCpyparty } from "./directUpload";
import { buildNormalizedAudioFileName } from "./soundFiles";

export type LocalSound = { localUri: string; dispose(): Promise<void> };
type Sound = {
  name: string;
  /** Makes the file ready to send. */
  prepare(): Promise<LocalSound>;
};

/** Puts songs where the robot finds its music, one after the other. Gives back under which names it has them. */
export async function copySounds(sounds: Sound[], { signal }: { signal: AbortSignal }) {
  const { wsUrl } = useRobotStore.getState();
  const usedFileNames = new Set<string>();
  const names: string[] = [];
  for (const { name, prepare } of sounds) {
    signal.throwIfAborted();
    const { localUri, dispose } = await prepare();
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
