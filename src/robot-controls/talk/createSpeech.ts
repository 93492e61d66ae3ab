import { joinBytes } from "@/platform/joinBytes";

import { bytesToBase64, float32ToPcm16Le } from "./samples";

/** The size of a tenth of a second of audio, in bytes. */
const CHUNK = 3_200;

/**
 * Uploads audio while it is being recorded, one chunk after another. What is recorded during an upload becomes the next
 * chunk.
 */
export function createSpeech(upload: (audioB64: string) => Promise<unknown>, onFailure: (error: unknown) => void) {
  let waiting = new Uint8Array();
  let sampleCount = 0;
  let hasFailed = false;
  let sending: Promise<void> | undefined;

  /** Uploads all waiting bytes, again and again, until fewer than `fewest` are left. */
  async function send(fewest: number) {
    while (waiting.length >= fewest && !hasFailed) {
      const audio = bytesToBase64(waiting);
      waiting = new Uint8Array();
      try {
        await upload(audio);
      } catch (error) {
        hasFailed = true;
        onFailure(error);
      }
    }
  }

  return {
    /** Takes samples at 16,000 Hz. After a failure, it ignores them. */
    add(samples: Float32Array) {
      if (samples.length === 0 || hasFailed) return;
      waiting = joinBytes([waiting, float32ToPcm16Le(samples)]);
      sampleCount += samples.length;
      sending ??= send(CHUNK).then(() => void (sending = undefined));
    },
    /** Uploads the rest. Resolves to the number of samples, or rejects if some did not arrive. */
    async end() {
      await sending;
      await send(1);
      if (hasFailed) throw new Error("Speech was lost on its way");
      return sampleCount;
    },
  };
}
