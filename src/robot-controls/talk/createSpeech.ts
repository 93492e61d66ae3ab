import { joinBytes } from "@/platform/joinBytes";

import { bytesToBase64, float32ToPcm16Le } from "./samples";

/** A tenth of a second, in bytes. */
const CHUNK = 3_200;

/** Sends sound as it comes, one piece after the other: what gathers while one is on its way goes as the next. */
export function createSpeech(upload: (audioB64: string) => Promise<unknown>, onFailure: (error: unknown) => void) {
  let waiting = new Uint8Array();
  let sampleCount = 0;
  let hasFailed = false;
  let sending: Promise<void> | undefined;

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
    /** At 16,000 samples a second. After a failure, nothing more is taken. */
    add(samples: Float32Array) {
      if (samples.length === 0 || hasFailed) return;
      waiting = joinBytes([waiting, float32ToPcm16Le(samples)]);
      sampleCount += samples.length;
      sending ??= send(CHUNK).then(() => void (sending = undefined));
    },
    /** Sends the rest. Gives back how many samples there were; rejects if some did not arrive. */
    async end() {
      await sending;
      await send(1);
      if (hasFailed) throw new Error("Speech was lost on its way");
      return sampleCount;
    },
  };
}
